#pragma once

namespace Vastel {

// What the scripted first battle has opened so far. Until there is a script everything is open.
struct GameTutorialSystem {
  static inline bool IsDone = true;
  static inline bool ForceSpawn = true;       // recruits are dealt by chance
  static inline bool CardSpawnable = true;    // and again
  static inline bool BuyAnyCard = true;       // not only the first one
  static inline bool Mergeable = true;        // equal units merge
  static inline bool Sellable = true;         // units can be sold
  static inline bool RefreshAvailable = true, ExpendAvailable = true;  // rerolls and more slots
  static inline bool Previewable = true;      // the player may look at the enemies
  static inline bool PreviewNotiable = false; // and has not done so yet
};

}  // namespace Vastel
