// Sends web requests, any number at a time, on a thread of its own. Whatever goes wrong on the way is told by
// the response; only a request that can't be stated, or is cancelled, throws. Servers of https addresses must
// always prove who they are.
//
//   const WebResponse response = co_await client.Send({.Url = "https://example.com/news.json"}, token);
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"
#include "engine/web/web_request.h"

namespace Engine {

struct WebSettings {
  // Certificates of authorities to trust besides the system's.
  std::string AuthorityFile = {};
  // The only folders from which "file://" addresses are read. What follows "file://" is the path as it
  // stands.
  std::vector<std::string> ReadableFolders = {};
  // The most that a response may take in memory.
  uint64_t BodyLimit = 64 << 20;
  // For how long a connection is kept for the next request.
  long LongestIdleSeconds = 5;
};

class WebClient {
 public:
  explicit WebClient(WebSettings settings = {});
  // Cancels what is still under way.
  ~WebClient();
  WebClient(const WebClient&) = delete;
  WebClient& operator=(const WebClient&) = delete;

  // Any thread. Throws ArgumentError for a method or header that could change what else is sent.
  Task<WebResponse> Send(WebRequest request, CancellationToken token = {});

 private:
  class Network;
  const WebSettings _settings;
  const std::shared_ptr<Network> _network;
};

}  // namespace Engine
