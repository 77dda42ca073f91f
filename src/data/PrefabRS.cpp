/*
 * Finds the templates of fighters and terrain by number and creates them ahead of a game.
 * PreloadIngame chooses by game mode what to prepare. Enemies come from one list for each zone:
 * the list read last stays in zonePreload_, its number in zone_, and GetE changes it when another
 * zone is asked for.
 */
#include "data/PrefabRS.h"

#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/RM.h"
#include "data/zones/ConquerorData.h"
#include "enemies/EBase.h"
#include "enemies/EDummyBase.h"
#include "enemies/bosses/BBase.h"
#include "engine/content/Fields.h"
#include "tactics/environment/TerrainBase.h"
#include "units/UBase.h"

namespace Vastel {
namespace {

// The file of that number, from 0.
std::string Numbered(const char* files, int index) { return Fmt("Prefabs/{0}{1:D2}", files, index + 1); }

// Indexes count from 0 and files from 01: index 4 of kUnits is Prefabs/Unit/U05. A negative index
// answers null.
template <class T>
T* Get(const char* files, int index) {
  return index < 0 ? nullptr : Assets::Template<T>(Numbered(files, index));
}

template <class T>
void Prepare(const char* files, int index) {
  if (T* fighter = Get<T>(files, index)) fighter->Create();
}

constexpr const char *kUnits = "Unit/U", *kBosses = "Boss/B";

}  // namespace

void ZonePreload::Preload() {
  for (size_t i = 0; i < enemies.size() && i < use.size(); i++)
    if (use[i] && enemies[i]) enemies[i]->Create();
}

void PrefabRS::Preload(int zone) {
  UPreload();
  // Zone 0 comes before the story's own zone, because the list that is read last stays the current
  // one.
  EPreload(0);
  if (RM::Instance()->mode != GameMode::Story) return;
  EPreload(zone);
  BPreload(zone);
}

void PrefabRS::UPreload() {
  // The last two digits are the index, so 119 and 19 both lead to the file U20.
  for (const Ref<CardData>& card : GameRS::Ins()->Cards->CardUsable())
    if (card) Prepare<UBase>(kUnits, card->uId % 100);
}

void PrefabRS::EPreload(int zone) {
  const std::string file = Fmt("Prefabs/Enemy/ZonePreload{0}", zone + 1);
  // Without a file the earlier list and zone_ stay as they are, by which GetE notices that the
  // zone has none.
  if (!Assets::Exists(file)) return;
  zone_ = zone;
  zonePreload_ = Assets::Get<ZonePreload>(file);
  if (zonePreload_) zonePreload_->Preload();
}

void PrefabRS::BPreload(int zone) { Prepare<BBase>(kBosses, zone); }

UBase* PrefabRS::GetU(int uId) { return Get<UBase>(kUnits, uId % 100); }
EBase* PrefabRS::GetE(int zone, int eId) {
  if (zone != zone_) EPreload(zone);
  if (zone != zone_) {
    LogWarning("zone {0} has no list of enemies; those of zone {1} come", zone + 1, zone_ + 1);
    // Taking the number over although the list is another zone's keeps the search and the warning
    // from coming back with each enemy.
    zone_ = zone;
  }
  if (!zonePreload_ || eId < 0 || eId >= static_cast<int>(zonePreload_->enemies.size())) return nullptr;
  return zonePreload_->enemies[eId];
}

BBase* PrefabRS::GetB(int bId) {
  // Preload creates only the boss whose number is the zone, so one that is asked for by another
  // number is created here.
  BPreload(bId);
  return Get<BBase>(kBosses, bId);
}

EDummyBase* PrefabRS::GetDummyCoin(int id) { return Get<EDummyBase>("Enemy/Coin", id); }

TerrainBase* PrefabRS::GetTerrain(int id) { return Get<TerrainBase>("Terrain/Tr", id); }

void PreloadGame::PreloadIngame() {
  PrefabRS* prefabs = RM::Instance()->PrefabRS;
  if (RM::Instance()->mode == GameMode::Story) prefabs->Preload(GameRS::Ins()->Conqueror->CZ);
  if (RM::Instance()->mode == GameMode::Trial) prefabs->Preload(0);
}

FIELDS(ZonePreload, DataAsset, enemies, use)
FIELDS(PrefabRS, DataAsset)
FIELDS(PreloadGame, DataAsset)

}  // namespace Vastel
