#pragma once
#include <nlohmann/json.hpp>

#include "data/DateTime.h"
#include "engine/platform/Services.h"
#include "online/RemoteSystem.h"

namespace Vastel {

// Remote values with a battle pass that lasts one calendar month, numbered as the stand-in server does.
struct Seasons : RemoteValues {
  std::string text;

  void SetSeason(int year, int month) {
    const Json pass = {{"season", (year - 2023) * 12 + month},
                       {"id", 23},
                       {"syear", year},
                       {"smonth", month},
                       {"sday", 1},
                       {"eyear", year},
                       {"emonth", month},
                       {"eday", DateTime::FromDate(year, month, 1).DaysInMonth()}};
    text = Json{{"BattlePass", pass}}.dump();
  }
  void Fetch(Callback<bool> done) override { done(!text.empty()); }
  std::string Text(const std::string&) override { return text; }
};

}  // namespace Vastel
