#pragma once
#include <string>

#include "engine/core/Log.h"

// Every part is there; those of the cards and items are as long as they get, and so are the missions'.
inline std::string FullDocument() {
  std::string cards, items, missions;
  for (int i = 0; i < 35; i++) cards += R"({"lv":99,"r":4,"c":4,"ie":1,"o":1},)";
  for (int i = 1; i < 135; i++) items += engine::Fmt(R"({"i":{0},"a":2000000000},)", i);
  for (int i = 0; i < 12; i++)
    missions += engine::Fmt(R"({"i":{0},"pgr":120,"c":1,"d":300,"y":2024,"ktp":638515548000000000},)", i);
  std::string document =
      R"({"td":{"ct":10000,"stp":100},"c":{"p1":0,"e":0,"n":false,"i1":[100,101,102,103,106,108],"c":[)" + cards +
      R"({"c":0}]},"ivt":{"its":[)" + items + R"({"i":1,"a":1}]})";
  for (const char* part : {"d7",   "dl",  "dmk", "ww",   "shop", "pl",   "p1",   "p2",  "p3",  "ed",  "m2",
                           "w2te", "bp1", "tws", "fpc",  "exc",  "fek",  "dwm",  "tce", "zrd", "mlc", "gfe",
                           "cfd",  "dlc", "hns", "avdt", "avdm", "cymk", "gifc", "pof", "coln"})
    document += engine::Fmt(R"(,"{0}":{"its":[{1}{"i":0}]})", part, missions);
  return document + "}";
}
