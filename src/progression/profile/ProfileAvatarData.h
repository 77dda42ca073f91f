#pragma once

#include <vector>

#include "data/Data.h"
#include "engine/draw/Visuals.h"

namespace Vastel {

// A picture that a player may choose: that of a unit, once its card is owned.
struct AvatarInfo {
  int index = 0;  // its place in the list, and the number of its unit
  Sprite icon;
  bool isNew = true;

  int CardId() const;
  bool IsOwn() const;
};

// All avatars and the one in use.
struct ProfileAvatarData {
  std::vector<AvatarInfo> data;
  int currentSelected = 0;

  void OfferAll();      // one of each unit
  void Use(int index);  // one that doesn't exist counts as the first
  const AvatarInfo& Current() const { return data.at(currentSelected); }
  Sprite GetCurrentAvatar() const { return Current().icon; }
  void InitData();
  void LoadFJson(const Json& node);
  Json Save2Json() const;
};

}  // namespace Vastel
