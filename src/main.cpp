#include <SDL.h>  // on a phone its own main calls this one

#include "engine/platform/Game.h"

int main(int, char**) {
  engine::Game game({});
  return game.Run();
}
