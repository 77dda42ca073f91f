/*
 * Lets a player skip the beginning by writing a finished tutorial record. PassTheTutorial puts it
 * into the save and into the running game, while IsHomePastTheIntro deals with an intro that is
 * already on screen.
 */
#include "play/Veteran.h"

#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/HandleFile.h"
#include "data/JsonKey.h"
#include "data/SaveLoad.h"
#include "data/SceneLoader.h"
#include "data/TutorialRS.h"
#include "home/onboarding/PopupIntro.h"
#include "modes/daily/DailyModeData.h"
#include "online/GameURL.h"
#include "shop/clubs/MonthlyClubData.h"

using namespace Vastel;

namespace {
constexpr const char* kRecord = R"({"ito":1,"i2":true,"tce":true,"cst":1,"c":1,"p3":1,"q1":1,"q2":1,"stp":100})";
}  // namespace

void PassTheTutorial() {
  const std::string saved = SaveLoad::LoadStringLocalData();
  Json document = saved.empty() ? Json::object() : JK::Parse(saved);
  // A save that is no JSON object, or that already has a record, is left as it is.
  if (!document.is_object() || document.contains("td")) return;
  document["td"] = Json::parse(kRecord);
  HandleFile::WriteString(GameURL::DataPath, document.dump());
  GameRS::Ins()->Tut->LoadFJson(document["td"]);
}

void KnowEveryFeature() {
  GameRS::Ins()->DailyMode->session1.SetUnlocked();
  GameRS::Ins()->MonthlyClub->SetUnlocked();
}

bool IsHomePastTheIntro() {
  // Made to be polled. The call that finds the intro removes it and asks for the home scene; later
  // calls just look whether it has come.
  if (PopupIntro* intro = World::FindActive<PopupIntro>()) {
    intro->object->DestroyNow();
    GameRS::Ins()->Tut->LoadFJson(Json::parse(kRecord));
    SceneLoader::Instance()->LoadHomeScene();
  }
  return World::CurrentScene() == static_cast<int>(SceneIndex::Home);
}
