#include <dlfcn.h>
#include <fcntl.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>
#ifdef __APPLE__
#include <netinet/tcp.h>
#else
#include <linux/tcp.h>
#endif

#include <chrono>
#include <condition_variable>
#include <csignal>
#include <future>
#include <mutex>
#include <thread>

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/platform/LocalServices.h"
#include "engine/platform/Transfer.h"

namespace engine {

std::string EncodeForm(const Http::Fields& fields) {
  static constexpr char kHex[] = "0123456789ABCDEF";
  std::string form;
  auto append = [&](const std::string& text) {
    for (unsigned char c : text) {
      if ((c < 128 && std::isalnum(c)) || c == '-' || c == '_' || c == '.' || c == '~') form += static_cast<char>(c);
      else form.append({'%', kHex[c >> 4], kHex[c & 15]});
    }
  };
  for (auto& [name, value] : fields) {
    if (!form.empty()) form += '&';
    append(name);
    form += '=';
    append(value);
  }
  return form;
}

namespace {

// A second handle to the connection of a request, for whoever watches over it.
class Connection {
 public:
  ~Connection() { close(handle_); }
  void Open(int socket) {
    std::lock_guard lock(mutex_);
    close(handle_);
    handle_ = fcntl(socket, F_DUPFD_CLOEXEC, 0);
  }
  void Cut() {
    std::lock_guard lock(mutex_);
    sockaddr nowhere{};  // to be connected there drops what has come in, too
    if (connect(handle_, &nowhere, sizeof nowhere)) shutdown(handle_, SHUT_RDWR);  // not every system can do it
  }
  size_t Received() {  // bytes
    std::lock_guard lock(mutex_);
#ifdef __APPLE__
    tcp_connection_info info{};
    socklen_t size = sizeof info;
    getsockopt(handle_, IPPROTO_TCP, TCP_CONNECTION_INFO, &info, &size);
    return info.tcpi_rxbytes;
#else
    tcp_info info{};
    socklen_t size = sizeof info;
    getsockopt(handle_, IPPROTO_TCP, TCP_INFO, &info, &size);
    return info.tcpi_bytes_received;
#endif
  }

 private:
  std::mutex mutex_;
  int handle_ = -1;
};

HttpReply TransferByLibrary(const std::string& url, const std::string* form, const TransferLimits& limits,
                            Connection& connection) {
  using Function = void (*)(const std::string&, const std::string*, const TransferLimits&,
                            const std::function<void(int)>&, HttpReply&);
  static void* library = dlopen("libtransfer.so", RTLD_NOW);
  static auto transfer = library ? reinterpret_cast<Function>(dlsym(library, "TransferNow")) : nullptr;
  std::signal(SIGPIPE, SIG_IGN);  // a TLS connection that the server drops would end the game
  HttpReply reply;
  try {
    if (transfer)
      transfer(
          url, form, limits, [&](int socket) { connection.Open(socket); }, reply);
    else reply.error = "libtransfer.so is missing beside the program";
  } catch (const std::exception& e) {
    reply = {0, "", e.what()};
  }
  return reply;
}

}  // namespace

HttpReply Transfer(const std::string& url, const std::string* form) {
  return Transfer(url, form, form ? kPostLimits : kGetLimits);
}

// The library limits each single wait and the body, but neither the whole time nor the head. So it works on a thread of
// its own, whose connection is cut when it takes or brings too much.
HttpReply Transfer(const std::string& url, const std::string* form, TransferLimits limits) {
  constexpr size_t kLongestHead = 64 << 10;
  const auto connection = std::make_shared<Connection>();
  std::packaged_task<HttpReply()> task([url, limits, connection, body = form ? std::optional(*form) : std::nullopt] {
    return TransferByLibrary(url, body ? &*body : nullptr, limits, *connection);
  });
  std::future<HttpReply> reply = task.get_future();
  std::thread(std::move(task)).detach();
  const auto deadline = std::chrono::steady_clock::now() + limits.time;
  while (reply.wait_for(std::chrono::milliseconds(10)) == std::future_status::timeout) {
    const bool late = std::chrono::steady_clock::now() > deadline;
    if (!late && connection->Received() <= limits.bytes + kLongestHead) continue;
    connection->Cut();
    return {0, "", late ? "the reply takes too long" : "the reply is too long"};
  }
  return reply.get();
}

namespace {

// Each request runs on a thread of its own and is answered on the main one.
class ThreadedHttp : public Http {
 public:
  ~ThreadedHttp() override {
    std::unique_lock lock(shared_->mutex);
    shared_->open = false;
    // The last save may still be on its way to the server. A server that hangs does not hold up the player.
    shared_->ended.wait_for(lock, std::chrono::seconds(2), [this] { return shared_->running == 0; });
    shared_->waiting.clear();
  }
  void Get(const std::string& url, Callback<std::string> done, Callback<std::string> failed) override {
    Send(url, std::nullopt, {std::move(done), std::move(failed)});
  }
  void Post(const std::string& url, const Fields& form, Callback<std::string> done,
            Callback<std::string> failed) override {
    Send(url, EncodeForm(form), {std::move(done), std::move(failed)});
  }

 private:
  struct Caller {
    Callback<std::string> done, failed;
  };
  struct Shared {
    std::mutex mutex;
    std::condition_variable ended;
    int running = 0;
    bool open = true;
    std::map<uint64_t, Caller> waiting;  // only the main thread touches callbacks
  };

  void Send(const std::string& url, std::optional<std::string> form, Caller caller) {
    uint64_t id = ++lastId_;
    shared_->waiting[id] = std::move(caller);
    if (!url.starts_with("http")) return Answer(shared_, id, url, {0, "", "no server is set"});
    std::lock_guard lock(shared_->mutex);
    shared_->running++;
    std::thread([shared = shared_, id, url, form = std::move(form)] {
      HttpReply reply = Transfer(url, form ? &*form : nullptr);
      std::lock_guard lock(shared->mutex);
      if (shared->open) Answer(shared, id, url, std::move(reply));
      shared->running--;
      shared->ended.notify_all();
    }).detach();
  }

  static void Answer(std::shared_ptr<Shared> shared, uint64_t id, const std::string& url, HttpReply reply) {
    World::Queue([shared, id, url, reply = std::move(reply)] {
      auto request = shared->waiting.extract(id);
      if (!request) return;
      if (reply.status / 100 == 2) return request.mapped().done.Try("reply", reply.body);
      std::string reason = reply.status ? Fmt("status {0}", reply.status) : reply.error;
      LogWarning("No answer from {0}: {1}", url, reason);
      request.mapped().failed.Try("failed request", reason);
    });
  }

  std::shared_ptr<Shared> shared_ = std::make_shared<Shared>();
  uint64_t lastId_ = 0;
};

}  // namespace

std::shared_ptr<Http> LocalHttp() { return std::make_shared<ThreadedHttp>(); }

}  // namespace engine
