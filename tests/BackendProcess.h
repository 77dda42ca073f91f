#pragma once
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <thread>

#include "engine/platform/Game.h"
#include "engine/platform/Transfer.h"

// The stand-in server with its test controls, for as long as this lives. The setting BackendBaseUrl names it meanwhile.
class BackendProcess {
 public:
  explicit BackendProcess(std::string dataFile = ":memory:") {
    int output[2];
    if (pipe(output)) abort();
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, output[1], STDOUT_FILENO);
    posix_spawn_file_actions_addclose(&actions, output[0]);
    std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "backend";
    char* arguments[] = {program.data(), const_cast<char*>("--test-controls"), const_cast<char*>("--data"),
                         dataFile.data(), nullptr};
    if (posix_spawn(&process_, program.c_str(), &actions, nullptr, arguments, environ)) abort();
    posix_spawn_file_actions_destroy(&actions);
    close(output[1]);
    FILE* line = fdopen(output[0], "r");
    int port = 0;
    if (fscanf(line, "LISTENING %d", &port) != 1) abort();
    fclose(line);
    url = "http://127.0.0.1:" + std::to_string(port);
    setenv("IRONVALE_BACKENDBASEURL", url.c_str(), 1);
  }
  ~BackendProcess() {
    unsetenv("IRONVALE_BACKENDBASEURL");
    kill(process_, SIGTERM);
    waitpid(process_, nullptr, 0);
  }
  BackendProcess(const BackendProcess&) = delete;

  // Straight to the server, past the game.
  engine::HttpReply Get(const std::string& path) { return engine::Transfer(url + path, nullptr, engine::kPostLimits); }
  engine::HttpReply Post(const std::string& path, const engine::Http::Fields& fields) {
    std::string form = engine::EncodeForm(fields);
    return engine::Transfer(url + path, &form);
  }

  std::string url;

 private:
  pid_t process_ = 0;
};

// Frames at a player's pace until the condition holds: for what a server has to answer.
template <class F>
bool PlayInRealTime(engine::Game& game, F condition, float limit = 10) {
  for (float t = 0; t < limit && !condition(); t += 0.005f) {
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
    game.Step(0.005f);
  }
  return condition();
}
