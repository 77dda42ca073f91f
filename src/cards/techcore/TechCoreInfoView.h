#pragma once
#include "cards/techcore/TechCoreData.h"
#include "framework/core/EventKey.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

// The sum of all bought bonuses of one type.
class TechCoreInfoItemView : public Component {
 public:
  TechCoreType type = TechCoreType::CrystalStart;
  std::string prefix, suffix;  // around the number
  Ref<Text> value, des;

  int progress = 0;

  void Apply(EventKey::OnGetInfoTechCoreItem bonus);
  void UpdateUI();
};

// The board that adds up what the tech core gives, bought bonuses first.
class TechCoreInfoView : public Component {
 public:
  Ref<ButtonBase> btnClose, btnHide;
  std::vector<Ref<TechCoreInfoItemView>> items;

  void AddEvent();
  void Open(const TechCoreData& data);
  void Close();

 private:
  Tween fade_;
};

}  // namespace Vastel
