#pragma once
#include <string>
#include <vector>

#include "data/Data.h"
#include "data/Purchase.h"
#include "framework/widgets/Noti.h"

namespace Vastel {

// A step of a growth pack.
struct GrowthPackItemData {
  int pointTarget = 1;
  std::vector<ItemClaim> rewards;

  bool claimed = false;
};

// A ladder of rewards that is bought once and climbed by playing.
class GrowthPackData : public Data {
 public:
  std::vector<GrowthPackItemData> datas;
  Ref<Product> product;
  Ref<GameAction> gotoSource;  // leads to where the player gets on

  bool purchased = false;
  bool notiOffine = false;  // it was not looked at since the game started

  virtual int Progress() const = 0;  // in the unit of the steps' targets
  virtual std::string MissionName(size_t step) const = 0;
  virtual bool Notiable() const;
  bool CanApply(size_t step) const { return !datas[step].claimed && Progress() >= datas[step].pointTarget; }
  void Apply(size_t step);      // takes the reward, or says why not
  void Buy(Callback<> bought);  // in the store
  void TurnOffNotiOffline() { notiOffine = false; }

  void LoadFJson(const Json& node) override;
  Json Save2Json() override;
};

// Pays for profile levels.
class GrowthPack01Data : public GrowthPackData {
 public:
  int Progress() const override;
  std::string MissionName(size_t step) const override;
  bool Notiable() const override { return purchased ? GrowthPackData::Notiable() : notiOffine; }
};

// Pays for cleared zones.
class GrowthPack02Data : public GrowthPackData {
 public:
  int Progress() const override;
  std::string MissionName(size_t step) const override;
};

}  // namespace Vastel
