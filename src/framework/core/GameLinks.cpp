/*
 * Makes the one table at the first call, so static initialisers elsewhere can fill it in any
 * order.
 */
#include "framework/core/GameLinks.h"

namespace Vastel {

GameLinks& Links() {
  static GameLinks links;
  return links;
}

}  // namespace Vastel
