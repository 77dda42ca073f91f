#pragma once
#include <chrono>
#include <string>

#include "engine/platform/Services.h"

namespace engine {

// What came back from a server: a complete reply with its status, or the reason why there is none.
struct HttpReply {
  int status = 0;
  std::string body, error;
};

struct TransferLimits {
  std::chrono::milliseconds time;  // of the whole request
  size_t bytes;                    // of the reply, unpacked
};
// What the game gets is small, and its start waits for it. What it posts may be a whole save, and so may the reply.
constexpr TransferLimits kGetLimits{std::chrono::seconds(4), 64 << 10}, kPostLimits{std::chrono::seconds(60), 1 << 20};

std::string EncodeForm(const Http::Fields& fields);

// Sends one request and waits for the whole reply; any thread may. `form` is the body of a POST, null for a GET.
HttpReply Transfer(const std::string& url, const std::string* form = nullptr);
HttpReply Transfer(const std::string& url, const std::string* form, TransferLimits limits);

}  // namespace engine
