/*
 * Sends one request with a client of its own and blocks until the reply is complete or has failed,
 * filling either the status and body or the error.
 */
#include "engine/platform/Transfer.h"

#include <httplib.h>

// The library that the game loads at its first request: all of HTTP and TLS is behind this one function.
extern "C" void TransferNow(const std::string& url, const std::string* form, const engine::TransferLimits& limits,
                            const std::function<void(int socket)>& opened, engine::HttpReply& reply) {
  // The timeouts below limit single waits; a server that trickles its reply is stopped by this
  // deadline, checked at each piece.
  const auto deadline = std::chrono::steady_clock::now() + limits.time;
  size_t path = url.find('/', url.find("://") + 3);
  httplib::Client server(url.substr(0, path));
  server.set_socket_options([&](int socket) {
    httplib::default_socket_options(socket);
    opened(socket);
  });
  server.set_connection_timeout(std::min<std::chrono::milliseconds>(limits.time, std::chrono::seconds(10)));
  server.set_write_timeout(limits.time);
  server.set_read_timeout(limits.time);

  httplib::Request request;
  request.method = form ? "POST" : "GET";
  request.path = path == std::string::npos ? "/" : url.substr(path);
  if (form) {
    request.set_header("Content-Type", "application/x-www-form-urlencoded");
    request.body = *form;
  }
  std::string body;
  // Returning false breaks off the transfer, which then ends in the error branch.
  request.content_receiver = [&](const char* data, size_t length, uint64_t, uint64_t) {
    body.append(data, length);
    return body.size() <= limits.bytes && std::chrono::steady_clock::now() < deadline;
  };
  if (httplib::Result result = server.send(request)) reply = {result->status, std::move(body)};
  else reply.error = body.size() > limits.bytes ? "the reply is too long" : to_string(result.error()) + " failed";
}
