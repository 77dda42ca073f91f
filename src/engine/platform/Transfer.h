#pragma once
#include <string>

#include "engine/platform/Services.h"

namespace engine {

// What came back from a server: a complete reply with its status, or the reason why there is none.
struct HttpReply {
  int status = 0;
  std::string body, error;
};

std::string EncodeForm(const Http::Fields& fields);

// Sends one request and waits for the whole reply; any thread may. `form` is the body of a POST, null for a GET.
HttpReply Transfer(const std::string& url, const std::string* form = nullptr);

}  // namespace engine
