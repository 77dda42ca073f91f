#include "engine/platform/Transfer.h"

#include <httplib.h>

// The library that the game loads at its first request: all of HTTP and TLS is behind this one function.
extern "C" void TransferNow(const std::string& url, const std::string* form, engine::HttpReply& reply) {
  size_t path = url.find('/', url.find("://") + 3);
  httplib::Client server(url.substr(0, path));
  server.set_connection_timeout(10);
  server.set_write_timeout(60);
  server.set_read_timeout(60);
  std::string target = path == std::string::npos ? "/" : url.substr(path);
  httplib::Result result = form ? server.Post(target, *form, "application/x-www-form-urlencoded") : server.Get(target);
  if (result) {
    reply.status = result->status;
    reply.body = std::move(result->body);
  } else {
    reply.error = httplib::to_string(result.error()) + " failed";
  }
}
