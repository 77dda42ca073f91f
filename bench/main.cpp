#include "Bench.h"
#include "FullSave.h"

// Without a word: all figures. With "screens": those of the screens. With another: a start that is measured.
int main(int count, char** arguments) {
  if (count > 1 && arguments[1] == std::string_view("screens")) {
    BenchScreens();
    return 0;
  }
  if (count > 1) PlayStart(arguments[1]);
  BenchStartup();
  const std::string fullSave = FullSave(/*seed=*/1).text;
  BenchStartAtHome(fullSave);
  BenchEngine();
  BenchData(fullSave);
  BenchBattleFrame();
  BenchLateBattle();
  BenchStillScreens();
  BenchScreens();
}
