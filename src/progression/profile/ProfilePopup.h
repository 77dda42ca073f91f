#pragma once

#include "data/views/InnerPanel.h"
#include "framework/frames/TweenFrame.h"
#include "framework/widgets/ListViews.h"
#include "progression/UnitPortrait.h"
#include "progression/profile/NameCheck.h"

namespace Vastel {

// The cell of one avatar, by its index.
class ProfileAvatarItemView : public ItemView<int> {
 public:
  Ref<UnitPortrait> icon;
  Ref<SceneObject> inUse, locked, selected;

  void AddEvent() override;
  void UpdateUI() override;
};

// Where the avatar is chosen.
class ProfileAvatarFrame : public InnerPanel, public ListRows<int, ProfileAvatarItemView> {
 public:
  Ref<UnitPortrait> preview;
  Ref<ButtonBase> btnUse, frameTab;

  void WhenCreated() override;
  void Open();
  void InvokeOnClaimed(int index) override;  // a cell was tapped

 private:
  void Gen();
  void Select(int index);
  void Use();

  int selected_ = 0;
};

// Where the name is changed.
class EditNameFrame : public InnerPanel {
 public:
  Ref<TextInput> input;
  Ref<ButtonBase> btnConfirm;

  void WhenCreated() override;
  void Open();

 private:
  void ChangeName();
  void Answered(NameCheck::Answer answer);
};

// The player's name, avatar and level.
class ProfilePopup : public TweenFrame {
 public:
  Ref<UnitPortrait> avatar;
  Ref<Text> playerName, level, exp;
  Ref<Image> progress;
  Ref<ButtonBase> btnAvatar, btnEditName;
  Ref<ProfileAvatarFrame> avatarFrame;
  Ref<EditNameFrame> editName;

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  Frame* OnBack() override;

 private:
  void UpdateUI();
};

// Shows name and avatar on the profile's button of the home screen.
class MyProfile : public Component {
 public:
  Ref<UnitPortrait> avatar;
  Ref<Text> playerName;

  void WhenStarted() override;
  void WhenEnabled() override { UpdateUI(); }

 private:
  void UpdateUI();
};

}  // namespace Vastel
