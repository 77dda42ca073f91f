#include "BackendProcess.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>

#include <fstream>
#include <nlohmann/json.hpp>

using Fields = engine::Http::Fields;
using Json = nlohmann::ordered_json;

namespace {

// A socket on this machine: connected to a port, or listening on a free one that `port` then names.
class LocalSocket {
 public:
  explicit LocalSocket(int& port) : handle(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    sockaddr_in place{AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}, {}};
    auto* address = reinterpret_cast<sockaddr*>(&place);
    socklen_t size = sizeof place;
    // Port 0 lets the system choose a free port when binding; getsockname then reads the choice
    // back into `place`.
    if (port ? connect(handle, address, size) : bind(handle, address, size) || listen(handle, 1)) abort();
    if (!port && getsockname(handle, address, &size)) abort();
    port = ntohs(place.sin_port);
  }
  // A vector moves its sockets when it grows. The one left behind holds -1, so its destructor does
  // not close the connection that moved on.
  LocalSocket(LocalSocket&& other) noexcept : handle(std::exchange(other.handle, -1)) {}
  ~LocalSocket() { close(handle); }
  int handle;
};

}  // namespace

class BackendTest : public testing::Test {
 protected:
  // A call of the game's protocol, by this player.
  std::string Call(const std::string& name, const std::string& uid, const Fields& more) {
    Fields fields{{"uid", uid}, {"platform", "android"}, {"package", "com.vastel.ironvale"}};
    fields.insert(fields.end(), more.begin(), more.end());
    engine::HttpReply reply = server.Post("/api/v1/gacha/" + name, fields);
    // Checked here, so the tests themselves need to look only at the body.
    EXPECT_EQ(reply.status, 200) << reply.body;
    return reply.body;
  }
  std::string Save(const std::string& uid, const std::string& data) {
    return Call("save-data", uid, {{"version", "1.0.7"}, {"data", data}});
  }
  std::string Load(const std::string& uid) { return Call("get-data", uid, {{"version", "1.0.7"}}); }

  BackendProcess server;
};

// The answer to a save is "{}" whether the data was kept or not, so only loading shows the
// difference. The uneven spaces and the ë would show if the server parsed the text and wrote it
// anew.
TEST_F(BackendTest, KeepsEachPlayersLastGoodSaveToTheByte) {
  EXPECT_EQ(Load("ann"), "{}");
  std::string save = R"({ "td":{"kct":638515548000000000}, "pl":{"n":"Zoë"} })";
  EXPECT_EQ(Save("ann", save), "{}");
  for (std::string none : {"", "{}", "[]", "7", "{\"td\":"}) EXPECT_EQ(Save("ann", none), "{}");
  EXPECT_EQ(Load("ann"), save);
  EXPECT_EQ(Load("bob"), "{}");
}

// "1" means taken, "0" means free or one's own. Upper and lower case make different names.
TEST_F(BackendTest, ANameIsTakenWhenAnotherPlayerHoldsIt) {
  Call("submit", "ann", {{"name", "Ann B"}, {"avatar", "2"}, {"token", ""}});
  EXPECT_EQ(Call("check-user", "ann", {{"name", "Ann B"}}), "0");
  EXPECT_EQ(Call("check-user", "bob", {{"name", "Ann B"}}), "1");
  EXPECT_EQ(Call("check-user", "bob", {{"name", "ann b"}}), "0");
}

TEST_F(BackendTest, RefusesWhatIsNoCallOfTheGame) {
  Fields player{{"uid", "ann"}, {"platform", "android"}, {"package", "com.vastel.ironvale"}};
  EXPECT_EQ(server.Get("/nothing").status, 404);
  EXPECT_EQ(server.Get("/api/v1/gacha/get-data").status, 405);
  EXPECT_EQ(server.Post("/time.php", {}).status, 405);
  // The version is missing, which Load sends along.
  EXPECT_EQ(server.Post("/api/v1/gacha/get-data", player).status, 400);
  // 17 << 20 is 17 MiB of data, more than the server takes in one request.
  EXPECT_EQ(server.Post("/api/v1/gacha/save-data", {{"data", std::string(17 << 20, 'x')}}).status, 413);
}

TEST_F(BackendTest, OffersTheChestAndTheSeasonOfTheMonth) {
  server.Post("/__test/time", {{"t", "1709164800"}});  // 29 February 2024
  EXPECT_EQ(server.Get("/time.php").body, R"({"t":1709164800})");
  const auto valuesFor = [this](const std::string& player) {
    const Json reply = Json::parse(server.Get("/standin/remote-config" + player).body);
    // The values come as a string of JSON within the JSON reply, so they are parsed twice.
    return Json::parse(reply["KestraneRemote"].get<std::string>());
  };
  const Json remote = valuesFor("");
  // The season goes up by one with the month: 14 in February 2024, 15 in March. Its last day is 29
  // because that is a leap year.
  EXPECT_EQ(remote["BattlePass"]["season"], 14);
  EXPECT_EQ(remote["BattlePass"]["eday"], 29);
  EXPECT_EQ(remote["Promoted"]["smonth"], 2);
  EXPECT_EQ(remote["Power"]["enable"], false);

  server.Post("/__test/time", {{"t", "1709258400"}});  // two hours into March, but not yet in the west
  EXPECT_EQ(valuesFor("?hours=0")["BattlePass"]["season"], 15);
  // Five hours behind, it is still 21:00 on 29 February.
  EXPECT_EQ(valuesFor("?hours=-5")["BattlePass"]["season"], 14);
}

TEST(Backend, ItsFileOutlivesIt) {
  const std::string file = testing::TempDir() + "backend-" + std::to_string(getpid());
  Fields ann{{"uid", "ann"}, {"platform", "android"}, {"package", "p"}, {"version", "1"}, {"data", R"({"td":"a'b"})"}};
  // The temporary server lives until the end of the statement, and its destructor waits for the
  // process to exit. So the next one opens the file only after the first is gone.
  BackendProcess{file}.Post("/api/v1/gacha/save-data", ann);
  EXPECT_EQ(BackendProcess(file).Post("/api/v1/gacha/get-data", ann).body, R"({"td":"a'b"})");
  std::filesystem::remove(file);
}

TEST(Backend, ADamagedFileIsSetAsideAndANewOneBegins) {
  const std::string file = testing::TempDir() + "damaged-" + std::to_string(getpid());
  Fields ann{{"uid", "ann"}, {"platform", "android"}, {"package", "p"}, {"version", "1"}, {"data", R"({"td":1})"}};
  BackendProcess{file}.Post("/api/v1/gacha/save-data", ann);
  std::ostringstream good;
  good << std::ifstream(file).rdbuf();
  const std::string whole = good.str();
  // Three kinds of damage: other content altogether, a file cut in half, and one of full length
  // whose first 4096 bytes are intact.
  for (const std::string& damaged : {std::string("no database at all"), whole.substr(0, whole.size() / 2),
                                     whole.substr(0, 4096) + std::string(whole.size() - 4096, 'x')}) {
    // This stream is closed at the end of its statement, before the server starts and reads the
    // file.
    std::ofstream(file) << damaged;
    BackendProcess server(file);
    EXPECT_EQ(server.Post("/api/v1/gacha/get-data", ann).body, "{}");
    EXPECT_EQ(server.Post("/api/v1/gacha/save-data", ann).status, 200);
    EXPECT_EQ(server.Post("/api/v1/gacha/get-data", ann).body, R"({"td":1})");
    // The size shows that the set-aside file is this round's, not the one from the round before.
    EXPECT_EQ(std::filesystem::file_size(file + ".damaged"), damaged.size());
  }
  for (const char* end : {"", ".damaged"}) std::filesystem::remove(file + end);
}

TEST_F(BackendTest, SlowConnectionsHoldUpNobodyElse) {
  int port = std::stoi(server.url.substr(server.url.rfind(':') + 1));
  std::vector<LocalSocket> slow;
  for (int i = 0; i < 64; i++) {
    // Half a request line: the server must go on waiting for the rest. The vector keeps all 64
    // connections open until the test ends.
    send(slow.emplace_back(port).handle, "GET /ti", 7, 0);
    usleep(5000);  // the server's queue of new ones is short, and who finds it full waits for a second
  }
  // Two seconds are the limit for a reply that must not wait for any of the slow ones.
  EXPECT_EQ(engine::Transfer(server.url + "/time.php", nullptr, {std::chrono::seconds(2), 100}).status, 200);
}

TEST(Backend, AReplyWithoutAnEndIsCutOff) {
  for (const std::string more : {"x", "X: y\r\n"}) {  // a head of one line, and one of many
    int port = 0;
    LocalSocket listening(port);
    size_t sent = 0;
    // Plays a server whose reply head never ends, since the empty line that would close it is
    // never sent. With "x" the line of Y grows on and on; with the other text, line follows line.
    std::thread endless([&] {
      const int caller = accept(listening.handle, nullptr, nullptr);
      send(caller, "HTTP/1.1 200 OK\r\nY: ", 20, 0);
      std::string chunk;
      while (chunk.size() < 60000) chunk += more;
      // Stops at 1 GiB, so that the thread ends even if the client goes on reading.
      while (sent < (1u << 30)) {
        // Once the client hangs up, sending would raise SIGPIPE and end the whole test program;
        // with this flag it just fails.
        const ssize_t length = send(caller, chunk.data(), chunk.size(), MSG_NOSIGNAL);
        if (length <= 0) break;
        sent += length;
      }
      close(caller);
    });
    const std::string url = "http://127.0.0.1:" + std::to_string(port) + "/";
    EXPECT_EQ(engine::Transfer(url, nullptr, {std::chrono::seconds(20), 1000}).error, "the reply is too long");
    // `sent` belongs to the thread until it has ended, so it is read only after the join.
    endless.join();
    EXPECT_LT(sent, 64u << 20);  // the system's own buffers take some
  }
}

TEST_F(BackendTest, ARequestFailsWhenItsReplyIsTooSlowOrTooLong) {
  const engine::TransferLimits limits{std::chrono::milliseconds(300), 100};
  // One byte more than the limit of 100. The 30 seconds below leave time enough, so that only the
  // length can fail.
  server.Post("/__test/fault", {{"path", "/time.php"}, {"body", std::string(101, ' ')}});
  EXPECT_EQ(engine::Transfer(server.url + "/time.php", nullptr, {std::chrono::seconds(30), 100}).error,
            "the reply is too long");
  server.Post("/__test/fault", {{"path", "/time.php"}, {"delay_ms", "5000"}});
  // The answer is held back for 5 seconds against a limit of 300 ms. Status 0 means that no reply
  // came.
  EXPECT_EQ(engine::Transfer(server.url + "/time.php", nullptr, limits).status, 0);
  std::this_thread::sleep_for(limits.time);  // the thread that was left behind ends
}
