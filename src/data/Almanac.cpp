#include "data/Almanac.h"

#include <algorithm>

#include "data/GameRS.h"
#include "data/JsonKey.h"
#include "data/RM.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/DeviceTime.h"

namespace Vastel {

FIELDS(Almanac, Data)

namespace {

constexpr int kJitter = 600;  // seconds by which the clocks of servers and devices may differ

int64_t DayOf(int64_t localSeconds) { return DateTime::FromSeconds(localSeconds).DayNumber(); }

}  // namespace

// ---- The clock

void Almanac::Look() {
  const int64_t now = DeviceTime::LocalSeconds(), told = RM::Instance()->RealTime.Seconds();
  const bool sure = RM::Instance()->Confirmed;
  const bool back = shown_ <= 0 || now < shown_ - kJitter || DayOf(now) < DayOf(shown_);
  if (back) before_ = shown_;
  if (sure) before_ = std::min(before_, told_);  // a later date without a server tells nothing against one
  const bool forth = ReturnWasWrong(now);
  if (back || forth) wrongReturn_ = forth ? return_ : 0;
  if (back || forth || (sure && !returnIsSure_)) {
    return_ = now;
    returnIsSure_ = sure;
  }
  shown_ = now;
  if (sure && (told > told_ || IsSettled())) told_ = told;
}

// The clock is where it was before it came back, or later, and it has shown no other day in between.
bool Almanac::ReturnWasWrong(int64_t now) const {
  const int64_t day = DayOf(return_), dayBefore = DayOf(before_);
  return DayOf(shown_) == day && day < dayBefore && dayBefore <= DayOf(now);
}

int64_t Almanac::DaysSince(int64_t day) {
  Look();
  const int64_t today = RM::Instance()->RealTime.DayNumber();
  return today >= day ? today - day : std::max<int64_t>(today - DayOf(return_), 0);
}

int64_t Almanac::SecondsBetween(int64_t start, int64_t now) {
  Look();
  const int64_t zone = DeviceTime::OffsetSeconds();
  const bool liesAhead = start > shown_ - zone + kJitter;
  return std::max<int64_t>(now - (liesAhead ? return_ - zone : start), 0);
}

int64_t Almanac::DayOfReturn() const { return DayOf(return_); }

bool Almanac::IsDoubtful() const {
  const bool toldToday = RM::Instance()->Confirmed && DayOf(shown_) <= RM::Instance()->RealTime.DayNumber();
  return !toldToday || IsBehind();
}

bool Almanac::IsBehind() const { return DayOf(shown_) < DayOf(told_ - kJitter); }

bool Almanac::GoesOn() const {
  constexpr int kDays = 3;
  return DayOf(shown_) - DayOf(return_) >= kDays;
}

bool Almanac::IsSettled() const { return RM::Instance()->Confirmed && GoesOn(); }

// ---- What features left

bool Almanac::Turn(DayStamp& since, int days, const Period& period) {
  const int64_t today = DayStamp::Today().Number();
  const bool tookBack = TakeBack(since, period);
  ForgetAhead(period);
  const int64_t first = since.Number();
  if (first <= today && today < first + days) return tookBack;
  const auto known = Recall(period.feature, today - days + 1, today);
  if (!known && !MayBegin(since, days, period)) return tookBack;
  Change(since, known, period);
  return true;
}

// What a feature left on a day that turned out wrong goes on.
bool Almanac::TakeBack(DayStamp& since, const Period& period) {
  std::vector<Left>& left = left_[period.feature];
  if (wrongReturn_ == 0 || left.empty() || left.back().afterReturn != wrongReturn_) return false;
  const std::optional<Left> last = std::move(left.back());
  left.pop_back();
  Change(since, last, period);
  return true;
}

void Almanac::Change(DayStamp& since, const std::optional<Left>& known, const Period& period) {
  Keep(period.feature, {since.Number(), period.save()});
  if (!known) return period.begin();
  since = DayStamp::Of(known->first);
  period.load(known->state);  // may turn at once
}

// A last one that lies ahead gives way if there was another one before today. Else it goes on, counted from when the
// clock came back.
bool Almanac::MayBegin(DayStamp& last, int days, const Period& period) {
  // Days also go on without a server, when one has taken the later date back or none has for some days.
  const bool isSure = RM::Instance()->Confirmed || (days == 1 && (returnIsSure_ || GoesOn()));
  if (IsBehind() && !isSure) return false;  // today's date is wrong
  const int64_t today = DayStamp::Today().Number();
  const auto isBefore = [today](const Left& other) { return other.first < today; };
  const bool givesWay = !period.isWorkedFor && std::ranges::any_of(left_[period.feature], isBefore);
  return givesWay || last.DaysPassed() >= days;
}

// Once the days go on from where the clock came back, what lies ahead was begun by a wrong date.
void Almanac::ForgetAhead(const Period& period) {
  const int64_t today = DayStamp::Today().Number();
  if (period.isWorkedFor || !RM::Instance()->Confirmed || today <= DayOfReturn()) return;
  std::erase_if(left_[period.feature], [today](const Left& other) { return other.first > today; });
}

void Almanac::Keep(const std::string& feature, Left period) {
  constexpr size_t kMost = 8;
  if (period.first <= 0) return;  // it had none yet
  std::vector<Left>& left = left_[feature];
  std::erase_if(left, [&period](const Left& other) { return other.first == period.first; });
  if (left.size() == kMost) left.erase(left.begin());
  period.afterReturn = return_;
  left.push_back(std::move(period));
}

std::optional<Almanac::Left> Almanac::Recall(const std::string& feature, int64_t from, int64_t to) {
  std::vector<Left>& left = left_[feature];
  const auto isOfThem = [from, to](const Left& period) { return from <= period.first && period.first <= to; };
  const auto found = std::find_if(left.rbegin(), left.rend(), isOfThem);
  if (found == left.rend()) return std::nullopt;
  Left period = std::move(*found);
  left.erase(std::next(found).base());
  return period;
}

// ---- The save

void Almanac::LoadFJson(const Json& node) {
  shown_ = JK::GetLong(node, "n", 0);
  return_ = std::min(JK::GetLong(node, "r", 0), shown_);
  returnIsSure_ = JK::Get(node, "rs", false);
  told_ = JK::GetLong(node, "t", 0);
  before_ = JK::GetLong(node, "b", 0);
  wrongReturn_ = JK::GetLong(node, "w", 0);
  if (wrongReturn_ == return_) wrongReturn_ = 0;  // damaged: what is left from now on would come back at once
  left_.clear();
  for (const auto& [feature, periods] : JK::Get(node, "ps").items())
    for (const Json& period : periods)
      left_[feature].push_back({JK::GetLong(period, "d", 0), JK::Get(period, "data"), JK::GetLong(period, "r", 0)});
  Look();
}

Json Almanac::Save2Json() {
  Json features = Json::object();
  for (const auto& [feature, left] : left_)
    for (const Left& period : left)
      features[feature].push_back({{"d", period.first}, {"data", period.state}, {"r", period.afterReturn}});
  return {{"n", shown_},  {"r", return_},      {"rs", returnIsSure_}, {"t", told_},
          {"b", before_}, {"w", wrongReturn_}, {"ps", features}};
}

}  // namespace Vastel
