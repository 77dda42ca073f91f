#include "engine/platform/Game.h"

int main() {
  engine::Game game({});
  return game.Run();
}
