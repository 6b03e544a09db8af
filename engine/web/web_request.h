// What a web request asks and what comes of it. Plain values; WebClient sends them.
#pragma once
#include <atomic>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

struct WebHeader {
  std::string Name;
  std::string Value;
};

// Follows an exchange while it runs. Any thread may read it.
struct WebProgress {
  std::atomic<uint64_t> Sent = 0;
  std::atomic<uint64_t> Received = 0;
  // What Received comes to in the end, 0 while it isn't known.
  std::atomic<uint64_t> Expected = 0;
};

struct WebRequest {
  std::string Url;
  std::string Method = "GET";
  std::vector<WebHeader> Headers = {};
  std::string Body = {};
  // For the whole exchange; 0 waits as long as it takes.
  double TimeoutSeconds = 0;
  // It fails when nothing comes for so long, or when it takes twice as long to connect; 0 waits.
  double LongestSilenceSeconds = 0;
  // When set, the body of a successful response goes to this file, as it comes. What the file holds already isn't asked for
  // again, so that a download that has broken off goes on where it was.
  std::string DownloadPath = {};
  std::shared_ptr<WebProgress> Progress = nullptr;
};

enum class WebResult {
  InProgress,
  Success,
  ConnectionError,     // no whole answer came: no connection, no such host or file, a time-out, a certificate
                       // not trusted
  ProtocolError,       // the answer is an HTTP error, from 400 on
  DataProcessingError  // the answer couldn't be kept: it is larger than the limit, or the disk refused it
};

struct WebResponse {
  WebResult Result = WebResult::InProgress;
  // 0 when no whole answer came or it couldn't be kept.
  int32_t Code = 0;
  // Empty after a success; for an HTTP error its status line, as in "HTTP/1.1 404 Not Found".
  std::string Error = {};
  std::vector<WebHeader> Headers = {};
  std::string Body = {};
  // From the request's start until the answer began.
  double SecondsUntilAnswer = 0;

  bool IsSuccessful() const { return Result == WebResult::Success; }
  // The value of the first header of this name, whatever the case of its letters.
  std::optional<std::string> Header(std::string_view name) const;
};

}  // namespace Engine
