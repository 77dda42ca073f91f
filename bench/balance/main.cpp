// How hard the game is, and how long it lasts:
// ./test --balance [starters] [free] [units] [tactics] [synergies] [core] [classes] [advised] [zones]
//                  [seeds=5] [days=45] [battles=24] [cores=8]
// Without a name it measures all but the zones, and without `cores` it takes them all. What the free players did, and
// what each thing is worth, is in the log. They play the tower, too, under IRONVALE_DEVELOPER=on.
#include <cstdio>
#include <map>
#include <string>

#include "Balance.h"

int main(int count, char** arguments) {
  using Measure = void (*)(const Effort&);
  Effort effort;
  const std::map<std::string, Measure> measures{
      {"starters", PrintStarters},   {"free", PrintFreePlayers},       {"units", PrintUnitWorth},
      {"tactics", PrintTacticWorth}, {"synergies", PrintSynergyWorth}, {"core", PrintNodeWorth},
      {"classes", PrintClassWorth},  {"advised", PrintAdvisedPower},   {"zones", PrintZoneSteps}};
  const std::map<std::string, int*> numbers{
      {"seeds", &effort.seeds}, {"days", &effort.days}, {"battles", &effort.battles}, {"cores", &mostCores}};

  std::vector<Measure> wanted;
  for (const std::string& word : std::vector<std::string>(arguments + 1, arguments + count)) {
    const size_t sign = word.find('=');
    if (measures.contains(word)) {
      wanted.push_back(measures.at(word));
    } else if (sign != word.npos && numbers.contains(word.substr(0, sign))) {
      *numbers.at(word.substr(0, sign)) = std::max(std::atoi(word.c_str() + sign + 1), 1);
    } else {
      std::printf("%s is neither a measure nor a number of one\n", word.c_str());
      return 2;
    }
  }
  if (wanted.empty())
    for (const auto& [name, measure] : measures)
      if (measure != PrintZoneSteps) wanted.push_back(measure);
  for (Measure measure : wanted) measure(effort);
}
