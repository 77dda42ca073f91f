/*
 * Cleans and measures names, asks the server about one and stores it if it is free. Submit raises
 * waiting_ and starts a routine; the network callbacks only fill answer_, which the routine polls
 * frame by frame before it stores the name and calls back. Cancel stops the routine, so neither of
 * these follows.
 */
#include "progression/profile/NameCheck.h"

#include "data/GameRS.h"
#include "data/SaveLoad.h"
#include "engine/content/Fields.h"
#include "engine/platform/Services.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/widgets/NotificationUI.h"
#include "framework/widgets/UIHelper.h"
#include "online/GameLogin.h"
#include "online/GameURL.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

FIELDS(NameCheck, Component)

namespace {

constexpr std::string_view kWhiteSpace[] = {" ",      "\t",     "\n",     "\v",     "\f",     "\r",     "\u0085",
                                            "\u00a0", "\u1680", "\u2000", "\u2001", "\u2002", "\u2003", "\u2004",
                                            "\u2005", "\u2006", "\u2007", "\u2008", "\u2009", "\u200a", "\u2028",
                                            "\u2029", "\u202f", "\u205f", "\u3000"};

void TakeName(const std::string& name) {
  GameRS::Ins()->Profile->SetName(name);
  SaveNow();
  Dispatch(EventKey::UpdateName);
  if (GameLogin::Initialized()) GameLogin::Instance()->ForceUploadUserProfile();
}

}  // namespace

std::string NameCheck::Trimmed(std::string_view text) {
  // One pass cuts each kind of space at most once from an end, so the passes go on until one
  // leaves the length unchanged. Empty text skips the loop.
  for (size_t before = 0; before != text.size();) {
    before = text.size();
    for (std::string_view space : kWhiteSpace) {
      if (text.starts_with(space)) text.remove_prefix(space.size());
      if (text.ends_with(space)) text.remove_suffix(space.size());
    }
  }
  return std::string(text);
}

int NameCheck::Length(std::string_view text) {
  int units = 0;
  for (unsigned char byte : text) {
    // Continuation bytes of UTF-8 (10xxxxxx) add nothing. A lead byte from 0xF0 begins a character
    // above U+FFFF, which UTF-16 writes as two units: "é" counts 1, a four-byte emoji 2.
    const bool continues = (byte & 0xC0) == 0x80, beginsPair = byte >= 0xF0;
    if (!continues) units += beginsPair ? 2 : 1;
  }
  return units;
}

void NameCheck::Submit(const std::string& name, Callback<Answer> done) {
  // A call during a running check is dropped, and its `done` is not called.
  if (std::exchange(waiting_, true)) return;
  request_++;
  // A reply that comes after Cancel still bears the current number and may fill answer_, so the
  // old answer is cleared here.
  answer_.reset();
  if (Setting("BackendBaseUrl").empty()) answer_ = Answer::Free;  // no server, so no other players
  else if (!Networks::IsInternetAvaiable()) answer_ = Answer::None;
  else Post(name);
  Start(AwaitAnswer(name, done));
}

void NameCheck::Cancel() {
  StopRoutines();
  waiting_ = false;
}

void NameCheck::Post(const std::string& name) {
  const auto replied = [this, request = request_](std::string reply) {
    if (request == request_) answer_ = GameURL::IsNameTaken(reply) ? Answer::Taken : Answer::Free;
  };
  const auto failed = [this, request = request_](std::string) {
    if (request == request_) answer_ = Answer::None;
  };
  GameURL::Post(GameURL::ExistAccount, GameLogin::GetUserId(), {{"name", name}}, {this, replied}, {this, failed});
}

Routine NameCheck::AwaitAnswer(std::string name, Callback<Answer> done) {
  constexpr float kSoonest = 0.5f, kPatience = 5;  // seconds
  co_await Wait(kSoonest);
  for (float waited = 0; !answer_ && waited <= kPatience; waited += Time::delta) co_await NextFrame();

  const Answer answer = answer_.value_or(Answer::None);
  // Lowered before `done`, so that the callback can submit another name.
  waiting_ = false;
  if (answer == Answer::Free) TakeName(name);
  if (answer == Answer::None) Toast(Constant::InternetNotAvalable());
  done(answer);
}

}  // namespace Vastel
