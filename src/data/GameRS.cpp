/*
 * Passes Reload and Refresh on to the features whose blocks ask for them, in the order of loading,
 * and skips those without an owner.
 */
#include "data/GameRS.h"

#include "data/Features.h"
#include "data/SaveLoad.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/GameLinks.h"

namespace Vastel {

void GameRS::Reload() {
  SaveLoad::Instance()->loaded = false;
  for (const Block& block : Block::InLoadOrder())
    if (block.calls & Block::Reloaded && block.Owner()) block.Owner()->Reload();
}

void GameRS::Refresh() {
  if (!SaveLoad::Initialized() || !SaveLoad::Instance()->loaded) return;
  for (const Block& block : Block::InLoadOrder())
    if (block.calls & Block::Refreshed && block.Owner()) block.Owner()->Refresh();
  // Comes after the features, so that the menu and the listeners find their new state.
  Links().updateHome(HomePart::Menu);
  Dispatch(EventKey::ProgressChanged);
}

}  // namespace Vastel
