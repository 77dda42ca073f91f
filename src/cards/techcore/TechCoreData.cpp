/*
 * Keeps the tech core: the nodes, the points spent on them, and their place in the save. A node's
 * level is the index of its highest bought entry in items, and -1 means that nothing is bought.
 * Only usedCore and the levels are saved; remainCore is worked out from the inventory by
 * ReloadRemainCore. Buy is the way that points turn into levels, and it also moves the tutorial
 * on. While Locked is set, nothing is loaded or saved.
 */
#include "cards/techcore/TechCoreData.h"

#include <nlohmann/json.hpp>

#include "cards/techcore/TechCoreSystem.h"
#include "data/DataLinks.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/JsonKey.h"
#include "data/SaveLoad.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/widgets/Noti.h"
#include "framework/widgets/NotificationUI.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

FIELDS(TechCoreItem, DataAsset, Type, Value)
RECORD(TechCoreItemInfo, ItemNeedUpgrade, Description, DescriptionKey, Items)
FIELDS(TechCoreItemBase, DataAsset, title, titleKey, icon, requireLevel, unlockLevel, items)
FIELDS(TechCoreData, Data, items)
DOT_CONDITION(TechcoreDotNotiCondition,
              GameRS::Ins()->Tut->CurrentStep > GameProgressStep::UnlockTechcore && GameRS::Ins()->TechCore->Notiable())

// ---- Levels

void TechCoreItem::Apply() const { TechCoreSystem::Instance()->ApplyItem(Type, Value); }

void TechCoreItemInfo::Apply() const {
  for (const auto& bonus : Items) bonus->Apply();
}

void TechCoreItemInfo::GetInfo() const {
  for (const auto& bonus : Items) EventDispatcher::Instance()->Dispatch(EventKey::OnGetInfoTechCoreItem{bonus});
}

// ---- A node

int TechCoreItemBase::UnUpgrade() {
  int paid = 0;
  for (; level >= 0; level--) paid += items[level].ItemNeedUpgrade;
  return paid;
}

// The price of the next level. At the last level the index is held there, so a full node gives its
// last price instead of running out of range.
int TechCoreItemBase::GetPrice() const { return items.at(std::min(level + 1, LastLevel())).ItemNeedUpgrade; }

std::string TechCoreItemBase::GetPriceString() const {
  if (IsMax()) return Language::GetKey("techcore_max", "Max");
  return Fmt(GameRS::Ins()->TechCore->remainCore < GetPrice() ? "<color=#FF5959>{0}</color>" : "{0}", GetPrice());
}

// The profile's level is raised by one for the comparison, so a requireLevel of 5 is met at
// currentLv 4.
bool TechCoreItemBase::Unlockable() const { return GameRS::Ins()->Profile->currentLv + 1 >= requireLevel; }

// A level without texts borrows those of the nearest earlier level that has some. A row beyond the
// texts gives an empty string, and a row without a key still hands its written text to the lookup.
std::string TechCoreItemBase::GetDescription(size_t row) const {
  const TechCoreItemInfo* info = &GetCurrentData();
  while (info->Description.empty() && info != items.data()) info--;
  if (row >= info->Description.size()) return {};
  return Language::GetKey(row < info->DescriptionKey.size() ? info->DescriptionKey[row] : "", info->Description[row]);
}

// Levels add up: a node at level 2 applies entries 0, 1 and 2, and one at -1 applies none.
void TechCoreItemBase::Apply() const {
  for (int i = 0; i <= level; i++) items[i].Apply();
}

void TechCoreItemBase::GetInfo() const {
  for (int i = 0; i <= level; i++) items[i].GetInfo();
}

// ---- The points

bool TechCoreData::Buy(TechCoreItemBase& node) {
  if (node.IsMax()) return false;
  // Must be read before Upgrade, since afterwards GetPrice speaks of the level after this one.
  const int price = node.GetPrice();
  if (remainCore < price) {
    Toast(Constant::InsufficientResources());
    return false;
  }
  node.Upgrade();
  Pay(price);
  MoveTutorialOn();  // before the save, or the next start would ask for the first level again
  Dispatch(EventKey::OnUpgradeTechcore);
  Dispatch(EventKey::TechcoreNotify);
  SaveNow();
  return true;
}

void TechCoreData::Refund() {
  ResetData();
  Dispatch(EventKey::TechcoreNotify);
  SaveNow();
}

// Moves points from one side to the other, so their sum stays the same.
void TechCoreData::Pay(int value) {
  remainCore -= value;
  usedCore += value;
}

// With 10 in the inventory and 5 used, 2 + 10 - 5 = 7 remain. The result never goes below 0.
void TechCoreData::ReloadRemainCore() {
  constexpr int64_t kFromTheStart = 2;
  const int earned = ToAmount(kFromTheStart + GameRS::Ins()->Inv->GetAmount(ConstantItemID::Techcore));
  remainCore = std::max(earned - usedCore, 0);  // points from the cheat panel are gone at the next start
}

void TechCoreData::UnUpgrade() {
  // Has to be zero before the reload, which subtracts it.
  usedCore = 0;
  ReloadRemainCore();
}

void TechCoreData::ResetData() {
  UnUpgrade();
  for (const auto& node : items) node->SetDefaultValue();
}

// ---- The tutorial

void TechCoreData::UnlockAssign() {
  Locked = false;
  ResetData();
}

bool TechCoreData::IsTutorialDue() { return GameRS::Ins()->Tut->CurrentStep == GameProgressStep::UnlockTechcore; }

void TechCoreData::MoveTutorialOn() {
  TutorialRS* tutorial = GameRS::Ins()->Tut;
  // Asked before RaiseStep, which may move the step that the answer depends on.
  const bool endsTutorial = IsTutorialDue();
  tutorial->RaiseStep(GameProgressStep::ShowFirstPurchase);
  if (!endsTutorial) return;
  tutorial->TechCoreTut = true;
  Locked = false;
}

// ---- What others ask

bool TechCoreData::Notiable() {
  ReloadRemainCore();
  return std::ranges::any_of(items,
                             [this](const auto& node) { return !node->IsMax() && node->Upgradeable(remainCore); });
}

void TechCoreData::GetInfo() const {
  for (const auto& node : items) node->GetInfo();
}

// Bought levels, less one for each node counted by the two methods below. A full node at level 9
// has 10 levels and is counted in both, so it leaves 8 here.
int TechCoreData::GetNode1Count() const {
  int bought = 0;
  for (const auto& node : items) bought += node->level + 1;
  return bought - GetNode5Count() - GetNode10Count();
}

int TechCoreData::GetNode5Count() const {
  return static_cast<int>(std::ranges::count_if(items, [](const auto& node) { return node->level > 4; }));
}

int TechCoreData::GetNode10Count() const {
  return static_cast<int>(std::ranges::count_if(items, [](const auto& node) { return node->IsMax(); }));
}

// ---- The save document

void TechCoreData::LoadFJson(const Json& node) {
  ResetData();
  Locked = !GameRS::Ins()->Tut->TechCoreTut;
  if (Locked) return;
  usedCore = std::max(JK::Get(node, "cn", 0), 0);
  const Json& levels = JK::List(node, "its");
  for (size_t i = 0; i < items.size(); i++) items[i]->SetData(JK::At(levels, i, -1));
  ReloadRemainCore();
}

Json TechCoreData::Save2Json() {
  if (Locked) return Json::object();
  Json levels = Json::array();
  // Levels are stored by position alone, so a change in the order of items would give old saves'
  // levels to other nodes.
  for (const auto& node : items) levels.push_back(node->level);
  return {{"cn", usedCore}, {"its", levels}};
}

// Runs during static initialization and only installs the function. GameRS is first touched when
// that function is called.
[[maybe_unused]] static const bool coreLinked = [] {
  Above().coreNodes = [] {
    const TechCoreData* core = GameRS::Ins()->TechCore;
    return CoreNodes{core->GetNode1Count(), core->GetNode5Count(), core->GetNode10Count()};
  };
  return true;
}();

}  // namespace Vastel
