#include "play/Veteran.h"

#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/HandleFile.h"
#include "data/JsonKey.h"
#include "data/SaveLoad.h"
#include "data/TutorialRS.h"
#include "online/GameURL.h"

using namespace Vastel;

void PassTheTutorial() {
  const std::string saved = SaveLoad::LoadStringLocalData();
  Json document = saved.empty() ? Json::object() : JK::Parse(saved);
  if (!document.is_object() || document.contains("td")) return;
  document["td"] = Json::parse(R"({"ito":1,"i2":true,"tce":true,"cst":1,"c":1,"p3":1,"q1":1,"q2":1,"stp":100})");
  HandleFile::WriteString(GameURL::DataPath, document.dump());
  GameRS::Ins()->Tut->LoadFJson(document["td"]);
}
