/*
 * Shows the player's name, avatar and level, and opens inner panels to change the first two. In
 * the avatar panel a tap only previews, and Use stores the choice; the name panel trims and
 * measures the text, then leaves the rest to NameCheck. Either change is announced by an event, on
 * which ProfilePopup and MyProfile redraw themselves, so the panels never touch their labels.
 */
#include "progression/profile/ProfilePopup.h"

#include <algorithm>

#include "data/GameRS.h"
#include "data/SaveLoad.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

FIELDS(ProfileAvatarItemView, Component, icon, inUse, locked, selected)
FIELDS(ProfileAvatarFrame, InnerPanel, itemPrefab, container, preview, btnUse, frameTab)
FIELDS(EditNameFrame, InnerPanel, input, btnConfirm)
FIELDS(ProfilePopup, TweenFrame, avatar, playerName, level, exp, progress, btnAvatar, btnEditName, avatarFrame,
       editName)
FIELDS(MyProfile, Component, avatar, playerName)

namespace {

ProfileData* Profile() { return GameRS::Ins()->Profile; }

// In a label "<" would begin a colour tag, so a name shows an angle that only looks like it.
std::string ShownName() {
  std::string shown;
  // Going byte by byte is enough, because in UTF-8 the byte of "<" never occurs inside a longer
  // character.
  for (char letter : Profile()->pName) shown += letter == '<' ? std::string("\u2039") : std::string(1, letter);
  return shown;
}

}  // namespace

void ProfileAvatarItemView::AddEvent() {
  Need<ButtonBase>()->AddEvent({this, [this] { onClaimed(Model); }});
}

void ProfileAvatarItemView::UpdateUI() {
  const ProfileAvatarData& avatars = Profile()->avatar;
  const AvatarInfo& info = avatars.data.at(Model);
  icon->ShowCard(info.CardId());
  icon->Need<CanvasGroup>()->alpha = info.IsOwn() ? 1 : 0.35f;
  locked->SetActive(!info.IsOwn());
  // Index 0 is in use by default, even if its card is not owned; such an avatar looks locked and
  // bears no mark of use.
  inUse->SetActive(info.IsOwn() && Model == avatars.currentSelected);
}

void ProfileAvatarFrame::WhenCreated() {
  InnerPanel::WhenCreated();
  btnUse->AddEvent({this, &ProfileAvatarFrame::Use});
  frameTab->AddEvent([] { Toast(Constant::ComingSoon()); });
}

void ProfileAvatarFrame::Open() {
  Show();
  Gen();
}

void ProfileAvatarFrame::Gen() {
  const ProfileAvatarData& avatars = Profile()->avatar;
  data.clear();
  // Two passes put the owned avatars first and keep the list's order within both groups.
  for (const bool owned : {true, false})
    for (const AvatarInfo& avatar : avatars.data)
      if (avatar.IsOwn() == owned) data.push_back(avatar.index);
  // The rows come before Select, which goes through the cells to set their `selected` mark.
  ShowRows(this);
  Select(avatars.currentSelected);
  btnUse->object->SetActive(!avatars.Current().IsOwn());
}

void ProfileAvatarFrame::InvokeOnClaimed(int index) {
  ProfileAvatarData& avatars = Profile()->avatar;
  AvatarInfo& avatar = avatars.data.at(index);
  // The first tap takes the mark away, whether the avatar is owned or not. Nothing is saved here,
  // so the change waits for a later save.
  avatar.isNew = false;
  Select(index);
  btnUse->object->SetActive(avatar.IsOwn() && index != avatars.currentSelected);
}

void ProfileAvatarFrame::Select(int index) {
  selected_ = index;
  preview->ShowCard(Profile()->avatar.data.at(index).CardId());
  for (const auto& cell : items) cell->selected->SetActive(cell->Model == index);
}

void ProfileAvatarFrame::Use() {
  Profile()->avatar.Use(selected_);
  SaveNow();
  Dispatch(EventKey::UpdateAvatar);
  // The cells set their `inUse` mark in UpdateUI, so the rows are shown anew to move it to the new
  // avatar.
  Gen();
}

void EditNameFrame::WhenCreated() {
  InnerPanel::WhenCreated();
  input->limit = NameCheck::kLongest;
  // Submitting the text and pressing the button do the same. If both happen for one name,
  // NameCheck drops the second while the first is being checked.
  input->onSubmit.Add({this, &EditNameFrame::ChangeName});
  btnConfirm->AddEvent({this, &EditNameFrame::ChangeName});
}

void EditNameFrame::Open() {
  Show();
  input->SetText(Profile()->pName);
  input->Focus();
}

void EditNameFrame::ChangeName() {
  const std::string name = NameCheck::Trimmed(input->text());
  const int length = NameCheck::Length(name);
  // The limit of the input is not enough, because trimming comes later: "  A " shrinks to one unit
  // and is refused.
  if (length < NameCheck::kShortest || length > NameCheck::kLongest) {
    input->Focus();
    return Toast(Language::GetKey("noti_nicknamehaveto2_15characters", "Nickname have to 2-15 characters!"));
  }
  // An unchanged name is not sent, and the panel stays open.
  if (name != Profile()->pName) Need<NameCheck>()->Submit(name, {this, &EditNameFrame::Answered});
}

void EditNameFrame::Answered(NameCheck::Answer answer) {
  if (answer == NameCheck::Answer::Free) Hide();
  // On None the panel stays open without a word from here, as NameCheck has already shown a toast.
  if (answer != NameCheck::Answer::Taken) return;
  input->Focus();
  Toast(Language::GetKey("noti_thisnamehasexist", "This name has exist!"));
}

void ProfilePopup::AddEvent() {
  btnAvatar->AddEvent({avatarFrame.get(), &ProfileAvatarFrame::Open});
  btnEditName->AddEvent({editName.get(), &EditNameFrame::Open});
  tap2Hide->AddEvent({this, [this] { Hide(); }});
  for (const int key : {EventKey::UpdateName, EventKey::UpdateAvatar})
    EventDispatcher::Instance()->AddListener(key, {this, &ProfilePopup::UpdateUI});
}

void ProfilePopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  UpdateUI();
}

// Going back closes one thing at a time. When a panel's Hide answers true the popup itself stays,
// and || leaves the other panel alone.
Frame* ProfilePopup::OnBack() { return editName->Hide() || avatarFrame->Hide() ? this : TweenFrame::OnBack(); }

void ProfilePopup::UpdateUI() {
  const ProfileData* profile = Profile();
  avatar->ShowCard(profile->avatar.Current().CardId());
  playerName->text = ShownName();
  level->text = Fmt("{0} {1}", Language::GetKey("uiplayerprofile_level", "Level"), profile->currentLv + 1);
  exp->text = Fmt("{0} {1}", Language::GetKey("uiplayerprofile_exp", "Exp"), profile->GetPercentText());
  // At the highest level experience keeps adding up, so the ratio can pass 1 and is cut for the
  // bar.
  progress->fillAmount = std::min(profile->GetRatio(), 1.0f);
}

void MyProfile::WhenStarted() {
  for (const int key : {EventKey::UpdateName, EventKey::UpdateAvatar})
    EventDispatcher::Instance()->AddListener(key, {this, &MyProfile::UpdateUI});
}

void MyProfile::UpdateUI() {
  avatar->ShowCard(Profile()->avatar.Current().CardId());
  playerName->text = ShownName();
}

}  // namespace Vastel
