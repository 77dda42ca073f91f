/*
 * Holds the one GameLinks that Links() hands out, built at the first call.
 */
#include "framework/GameLinks.h"

namespace Vastel {

GameLinks& Links() {
  static GameLinks links;
  return links;
}

}  // namespace Vastel
