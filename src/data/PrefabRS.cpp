#include "data/PrefabRS.h"

#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/RM.h"
#include "enemies/BBase.h"
#include "enemies/EBase.h"
#include "enemies/EDummyBase.h"
#include "engine/Fields.h"
#include "modes/ConquerorData.h"
#include "tactics/TerrainBase.h"
#include "units/UBase.h"

namespace Vastel {
namespace {

// The template of that number, from 0.
template <class T>
T* Numbered(const char* files, int index) {
  return index < 0 ? nullptr : Assets::Template<T>(Fmt("Prefabs/{0}{1:D2}", files, index + 1));
}

}  // namespace

void ZonePreload::Preload() {
  for (size_t i = 0; i < enemies.size() && i < use.size(); i++)
    if (use[i] && enemies[i]) enemies[i]->Create();
}

void PrefabRS::Preload(int zone) {
  UPreload();
  EPreload(0);
  if (RM::Instance()->mode != GameMode::Story) return;
  EPreload(zone);
  BPreload(zone);
}

void PrefabRS::UPreload() {
  for (const Ref<CardData>& card : GameRS::Ins()->Cards->CardUsable())
    if (UBase* unit = card ? GetU(card->uId) : nullptr) unit->Create();
}

void PrefabRS::EPreload(int zone) {
  zone_ = zone;
  zonePreload_ = Assets::Get<ZonePreload>(Fmt("Prefabs/Enemy/ZonePreload{0}", zone + 1));
  if (zonePreload_) zonePreload_->Preload();
}

void PrefabRS::BPreload(int zone) {
  if (BBase* boss = GetB(zone)) boss->Create();
}

UBase* PrefabRS::GetU(int uId) { return Numbered<UBase>("Unit/U", uId % 100); }

EBase* PrefabRS::GetE(int zone, int eId) {
  if (zone != zone_) EPreload(zone);
  if (!zonePreload_ || eId < 0 || eId >= static_cast<int>(zonePreload_->enemies.size())) return nullptr;
  return zonePreload_->enemies[eId];
}

BBase* PrefabRS::GetB(int bId) { return Numbered<BBase>("Boss/B", bId); }

EDummyBase* PrefabRS::GetDummyCoin(int id) { return Numbered<EDummyBase>("Enemy/Coin", id); }

TerrainBase* PrefabRS::GetTerrain(int id) { return Numbered<TerrainBase>("Terrain/Tr", id); }

void PreloadGame::PreloadIngame() {
  PrefabRS* prefabs = RM::Instance()->PrefabRS;
  if (RM::Instance()->mode == GameMode::Story) prefabs->Preload(GameRS::Ins()->Conqueror->CZ);
  if (RM::Instance()->mode == GameMode::Trial) prefabs->Preload(0);
}

FIELDS(ZonePreload, DataAsset, enemies, use)
FIELDS(PrefabRS, DataAsset)
FIELDS(PreloadGame, DataAsset)

}  // namespace Vastel
