// The stand-in server: speaks the game's protocol for play and tests on one machine.
//   backend [--port N] [--data FILE] [--test-controls]
// It keeps saves and names in the data file, or in memory without one.
// Port 0 takes a free one. Prints "LISTENING <port>" when it is ready.
#include <httplib.h>

#include <charconv>
#include <chrono>
#include <ctime>
#include <iostream>
#include <map>
#include <mutex>
#include <nlohmann/json.hpp>
#include <string>
#include <thread>
#include <vector>

#include "Players.h"

using Json = nlohmann::ordered_json;
using Fields = std::vector<std::pair<std::string, std::string>>;  // in the order of the body

struct Reply {
  int status = 200;
  std::string body = "{}";
};

// What a test asked for instead of the next replies of a path.
struct Fault {
  int64_t times = 1, delayMs = 0;
  std::optional<int64_t> status;  // 0 breaks the connection off
  std::optional<std::string> body;
};

// Undoes the escapes of a form: "a+b%20c" becomes "a b c". A percent sign without two hex digits
// after it stays as it is, so "%4" and "%zz" come out unchanged.
std::string Decode(std::string_view text) {
  std::string plain;
  for (size_t i = 0; i < text.size(); i++) {
    unsigned value = 0;
    // The number must end exactly two characters on; from_chars would also be content with one
    // digit, as in "%4z".
    bool escaped = text[i] == '%' && i + 2 < text.size() &&
                   std::from_chars(&text[i + 1], &text[i + 1] + 2, value, 16).ptr == &text[i + 1] + 2;
    // The escape is tested before the plus, so "%2B" gives a real plus and not a space.
    plain += escaped ? static_cast<char>(value) : text[i] == '+' ? ' ' : text[i];
    if (escaped) i += 2;
  }
  return plain;
}

// Splits first and decodes afterwards, so an escaped "&" or "=" inside a value cannot cut it.
// "a=1&b" gives a with "1" and b with an empty value.
Fields ParseForm(std::string_view body) {
  Fields fields;
  while (!body.empty()) {
    std::string_view field = body.substr(0, body.find('&'));
    // Takes the "&" away too. The last field has none, so its size + 1 would run past the end
    // without the min.
    body.remove_prefix(std::min(body.size(), field.size() + 1));
    size_t equals = std::min(field.find('='), field.size());
    // Without "=", equals is the size of the field; the min then keeps substr from throwing and
    // leaves the value empty.
    fields.emplace_back(Decode(field.substr(0, equals)), Decode(field.substr(std::min(equals + 1, field.size()))));
  }
  return fields;
}

// Of fields with the same name the first counts. The pointer leads into the given fields and is
// good only as long as they are.
const std::string* Find(const Fields& fields, std::string_view name) {
  for (auto& [key, value] : fields)
    if (key == name) return &value;
  return nullptr;
}

// The fallback stands in for a missing field only; one that is there but empty gives an empty
// string.
std::string Value(const Fields& fields, std::string_view name, std::string_view fallback = "") {
  const std::string* value = Find(fields, name);
  return value ? *value : std::string(fallback);
}

// from_chars leaves its target alone when it fails, so a missing, unreadable or too large number
// gives the fallback. Digits before other text do count: "12abc" gives 12.
int64_t Number(const Fields& fields, std::string_view name, int64_t fallback) {
  std::string text = Value(fields, name);
  std::from_chars(text.data(), text.data() + text.size(), fallback);
  return fallback;
}

// Answer is the way in, and the server's threads call it at the same time. It goes from test
// controls to recording and faults, then to the two GET paths, and last to the calls in kCalls,
// which run one by one under the mutex.
class Backend {
 public:
  Backend(const std::string& dataFile, bool testControls) : testControls_(testControls), players_(dataFile) {}

  // Answers a request, or nothing when the connection shall break off.
  std::optional<Reply> Answer(const std::string& method, const std::string& path, const Fields& fields) {
    if (testControls_ && path.starts_with("/__test/")) return Control(path, fields);
    Fault fault = Record(method, path, fields);
    // Record has let go of the mutex by now, so a delayed reply does not hold up the other
    // requests.
    std::this_thread::sleep_for(std::chrono::milliseconds(fault.delayMs));
    if (fault.status == 0) return std::nullopt;
    // A fault with only a delay falls through to the real answer. With a body alone the status is
    // 200, with a status alone the body is empty.
    if (fault.status || fault.body) return Reply{int(fault.status.value_or(200)), fault.body.value_or("")};

    if (path == "/time.php" || path == "/standin/remote-config") {
      if (method != "GET") return Reply{405, "use GET"};
      return Reply{200, path == "/time.php" ? Json{{"t", Now()}}.dump() : RemoteConfiguration(fields)};
    }
    auto call = kCalls.find(path);
    if (call == kCalls.end()) return Reply{404, "no such path"};
    if (method != "POST") return Reply{405, "use POST"};
    for (std::string_view name : {"uid", "platform", "package"})
      if (!Find(fields, name)) return Reply{400, "missing: " + std::string(name)};
    for (const std::string& name : call->second.required)
      if (!Find(fields, name)) return Reply{400, "missing: " + name};
    // Taken only here because Now, used by the paths above, locks the same mutex, and a std::mutex
    // must not be locked twice by one thread. The methods in kCalls therefore must not call Now.
    std::lock_guard lock(mutex_);
    return Reply{200, (this->*call->second.answer)(fields)};
  }

 private:
  // A path's own required fields and the method that answers it. Answer asks for uid, platform and
  // package on its own, so they are not listed.
  struct Call {
    std::vector<std::string> required;
    std::string (Backend::*answer)(const Fields&);
  };
  static const std::map<std::string, Call> kCalls;

  static Player Who(const Fields& fields) { return {Value(fields, "package"), Value(fields, "uid")}; }

  std::string GetData(const Fields& fields) { return players_.SaveOf(Who(fields)).value_or("{}"); }
  // Keeps the text as it came: printed anew, it might lose the last digits of large numbers.
  std::string SaveData(const Fields& fields) {
    std::string data = Value(fields, "data");
    auto save = nlohmann::json::parse(data, nullptr, false);  // the ordered kind overflows the stack on a deep tree
    // Anything but an object with content is dropped and the old save stays, though the reply is
    // the same. Text that cannot be parsed counts as no object, since the parser is told not to
    // throw.
    if (save.is_object() && !save.empty()) players_.SetSave(Who(fields), data);
    return "{}";
  }
  std::string Submit(const Fields& fields) {
    players_.SetName(Who(fields), Value(fields, "name"));
    return "{}";
  }
  std::string CheckUser(const Fields& fields) {
    return players_.OtherHas(Who(fields), Value(fields, "name")) ? "1" : "0";
  }
  std::string SetPower(const Fields&) { return "{}"; }

  // A fixed time of 0 means the real clock.
  int64_t Now() {
    std::lock_guard lock(mutex_);
    return fixedTime_ ? fixedTime_ : std::time(nullptr);
  }

  // The promoted chest and the season of this month, which begins and ends at the player's midnight.
  std::string RemoteConfiguration(const Fields& fields) {
    // The remainder keeps its sign and stays under a day: -5 shifts by -18000 seconds, 26 by only
    // two hours.
    std::time_t now = Now() + Number(fields, "hours", 0) % 24 * 3600;  // where the player lives
    std::tm date{};
    gmtime_r(&now, &date);
    int year = date.tm_year + 1900, month = date.tm_mon + 1;
    // The calendar knows leap years: February 2024 ends on the 29th.
    auto lastDay = std::chrono::year_month_day_last(std::chrono::year(year),
                                                    std::chrono::month_day_last(std::chrono::month(month)));
    auto window = [&](Json section) {
      section.update({{"sday", 1}, {"smonth", month}, {"syear", year}});
      section.update({{"eday", unsigned(lastDay.day())}, {"emonth", month}, {"eyear", year}});
      return section;
    };
    // Seasons count the months on from January 2023, which is 1; December 2023 is 12 and January
    // 2024 is 13.
    Json values = {{"Promoted", window({{"enable", true}, {"id", 12}, {"timeout", 2}})},
                   {"BattlePass", window({{"enable", true}, {"season", (year - 2023) * 12 + month}, {"id", 23}})},
                   {"Power", {{"enable", false}}}};
    // The inner values go in as a string of JSON, not as an object, so the receiver has to parse
    // twice.
    return Json{{"KestraneRemote", values.dump()}}.dump();
  }

  // Notes the request and uses up one turn of the path's fault, if it has one. The note comes
  // first, so requests that then fail are listed too. Without test controls nothing is kept, and
  // the list does not grow.
  Fault Record(const std::string& method, const std::string& path, const Fields& fields) {
    if (!testControls_) return {};
    std::lock_guard lock(mutex_);
    requests_.push_back({{"method", method}, {"path", path}, {"fields", fields}});
    auto fault = faults_.find(path);
    // The count is tested before it goes down: with times at 1 the first request gets the fault
    // and the second does not.
    if (fault == faults_.end() || fault->second.times-- <= 0) return {};
    return fault->second;
  }

  Reply Control(const std::string& path, const Fields& fields) {
    std::lock_guard lock(mutex_);
    if (path == "/__test/requests") return {200, requests_.dump()};
    if (path == "/__test/time") {
      // Without "t" this is 0, which brings the real clock back.
      fixedTime_ = Number(fields, "t", 0);
    } else if (path == "/__test/save") {
      // Stores the text unchecked, unlike SaveData, so a test can also plant a save that is no
      // valid JSON.
      players_.SetSave({Value(fields, "package", "com.vastel.ironvale"), Value(fields, "uid")}, Value(fields, "data"));
    } else if (path == "/__test/fault") {
      // Replaces the whole fault, so no status or body of an earlier one for this path remains.
      Fault& fault = faults_[Value(fields, "path")] = {Number(fields, "times", 1), Number(fields, "delay_ms", 0)};
      if (Find(fields, "status")) fault.status = Number(fields, "status", 0);
      if (Find(fields, "body")) fault.body = Value(fields, "body");
    } else if (path == "/__test/reset") {
      players_.Clear();
      faults_.clear();
      requests_ = Json::array();
      fixedTime_ = 0;
    } else {
      return {404, "no such control"};
    }
    return {};
  }

  const bool testControls_;
  // Held for each use of the four members below it.
  std::mutex mutex_;
  Players players_;
  std::map<std::string, Fault> faults_;
  Json requests_ = Json::array();
  int64_t fixedTime_ = 0;
};

const std::map<std::string, Backend::Call> Backend::kCalls = {
    {"/api/v1/gacha/get-data", {{"version"}, &Backend::GetData}},
    {"/api/v1/gacha/save-data", {{"version", "data"}, &Backend::SaveData}},
    {"/api/v1/gacha/submit", {{"name", "avatar", "token"}, &Backend::Submit}},
    {"/api/v1/gacha/check-user", {{"name"}, &Backend::CheckUser}},
    {"/api/v1/gacha/set-power", {{"version", "test", "zone", "mode", "power"}, &Backend::SetPower}},
};

constexpr int kConnections = 256;  // at once: slow ones hold up nobody else

int main(int count, char** arguments) try {
  int port = 0;
  std::string dataFile = ":memory:";
  bool testControls = false;
  // An option that stands last without its value matches no case, and ends at the usage line with
  // exit code 2.
  for (int i = 1; i < count; i++) {
    std::string_view argument = arguments[i];
    if (argument == "--test-controls") testControls = true;
    else if (argument == "--port" && i + 1 < count) port = std::atoi(arguments[++i]);
    else if (argument == "--data" && i + 1 < count) dataFile = arguments[++i];
    else return std::cerr << "backend [--port N] [--data FILE] [--test-controls]\n", 2;
  }

  Backend backend(dataFile, testControls);
  auto respond = [&](const httplib::Request& request, httplib::Response& response, const Fields& fields) {
    std::optional<Reply> reply = backend.Answer(request.method, request.path, fields);
    // Promises one byte and then refuses to deliver it, so the library gives up the reply and the
    // client gets no whole answer.
    if (!reply) return response.set_content_provider(1, "text/plain", [](size_t, size_t, auto&) { return false; });
    response.status = reply->status;
    response.set_content(reply->body, reply->status == 200 ? "application/json" : "text/plain");
  };
  httplib::Server server;
  server.set_payload_max_length(16 << 20);
  // The server owns the pool and deletes it, hence the bare new. A connection keeps its thread
  // while it is served, delays included.
  server.new_task_queue = [] { return new httplib::ThreadPool(kConnections); };
  server.Get(".*", [&](const httplib::Request& request, httplib::Response& response) {
    respond(request, response, Fields(request.params.begin(), request.params.end()));
  });
  // Reads the body itself: the library takes forms of 8 kB at most, and a save is longer.
  server.Post(".*",
              [&](const httplib::Request& request, httplib::Response& response, const httplib::ContentReader& content) {
                std::string body;
                // The true after the comma tells the reader to go on. A body that breaks off or
                // passes the limit is not answered from its first part.
                bool whole = content([&](const char* data, size_t length) { return body.append(data, length), true; });
                if (whole) respond(request, response, ParseForm(body));
              });
  // Listens on this machine only. For port 0 the chosen number is put into port, so the line below
  // can print it.
  if (port ? !server.bind_to_port("127.0.0.1", port) : (port = server.bind_to_any_port("127.0.0.1")) <= 0)
    return std::cerr << "The port is taken.\n", 1;
  // The port is bound by now, and endl flushes, so a program reading this through a pipe gets it
  // at once.
  std::cout << "LISTENING " << port << std::endl;
  server.listen_after_bind();
} catch (const std::exception& failure) {
  std::cerr << failure.what() << "\n";
  return 1;
}
