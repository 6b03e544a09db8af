#include "engine/web/web_client.h"

#include <algorithm>
#include <cmath>
#include <csignal>
#include <cstdlib>
#include <curl/curl.h>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <thread>

#include "base/values/units_of_time.h"
#include "engine/core/contains.h"
#include "engine/core/error.h"
#include "engine/tasks/background.h"
#include "engine/web/local_file.h"

namespace Engine {

namespace {

constexpr size_t HEADER_LIMIT = 300 << 10;

struct EndsHandle {
  void operator()(CURL* handle) const { curl_easy_cleanup(handle); }
  void operator()(curl_slist* list) const { curl_slist_free_all(list); }
};

bool IsOneOf(std::string_view text, std::string_view characters) {
  return text.find_first_of(characters) != text.npos;
}

// Methods and headers may carry texts from outside, which must not be able to begin a line of their own.
void Check(const WebRequest& request) {
  const std::string_view lineEnds("\r\n\0", 3);
  const auto isLetter = [](char character) { return character >= 'A' && character <= 'Z'; };
  if (request.Method.empty() || !std::all_of(request.Method.begin(), request.Method.end(), isLetter)) {
    throw ArgumentError("\"" + request.Method + "\" is no method of a web request.");
  }
  for (const WebHeader& header : request.Headers) {
    const bool isNamed =
        !header.Name.empty() && !IsOneOf(header.Name, " :;") && !IsOneOf(header.Name, lineEnds);
    if (!isNamed || IsOneOf(header.Value, lineEnds)) {
      throw ArgumentError("The header \"" + header.Name + "\" can't be sent as it is.");
    }
  }
  if (Contains(request.Url, '\0')) throw ArgumentError("The address breaks off.");
}

// One exchange: states the request to the library, and turns what arrives into the response.
class Transfer {
 public:
  Transfer(WebRequest request, CancellationToken token, const WebSettings& settings)
      : Token(std::move(token)),
        _request(std::move(request)),
        _settings(settings),
        _handle(curl_easy_init()) {
    Set(CURLOPT_URL, _request.Url.c_str());
    Set(CURLOPT_PRIVATE, this);
    Set(CURLOPT_ERRORBUFFER, _error);
    Set(CURLOPT_NOSIGNAL, 1L);
    Set(CURLOPT_TIMEOUT_MS,
        static_cast<long>(std::ceil(std::clamp(_request.TimeoutSeconds, 0.0, 1e6) * 1000)));
    if (_request.LongestSilenceSeconds > 0) {
      const long silence = static_cast<long>(std::ceil(_request.LongestSilenceSeconds));
      Set(CURLOPT_CONNECTTIMEOUT, 2 * silence);
      Set(CURLOPT_LOW_SPEED_TIME, silence);
      Set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    }
    // Nobody tells when an idle connection dies, as when a device changes its network: the next request would wait for nothing.
    Set(CURLOPT_MAXAGE_CONN, _settings.LongestIdleSeconds);
    // An HTTP error is told by its status line, which later versions of the protocol cut short.
    Set(CURLOPT_HTTP_VERSION, static_cast<long>(CURL_HTTP_VERSION_1_1));
    if (IsDownload()) StateDownload();
    StateMethodAndBody();
    StateHeaders();
    StateWhomToTrust();
    StateReceivers();
  }

  CURL* Handle() const { return _handle.get(); }
  const CancellationToken Token;
  const TaskSource<WebResponse> Source;
  CancellationToken::Registration Wakes;

  // The exchange has ended in this way.
  WebResponse Finish(CURLcode end) {
    if (IsDownload()) {
      _file.close();
      // Some disks report a failed write only here.
      if (!_file && _refusal.empty()) Refuse("The file can't be written");
    }
    // Not every server can begin in the middle. The next attempt begins anew.
    if (end == CURLE_RANGE_ERROR) std::remove(_request.DownloadPath.c_str());
    if (!_refusal.empty()) return {.Result = WebResult::DataProcessingError, .Error = _refusal};
    if (end != CURLE_OK && end != CURLE_HTTP_RETURNED_ERROR) {
      return {.Result = WebResult::ConnectionError, .Error = _error[0] ? _error : curl_easy_strerror(end)};
    }
    _response.Code = Code();
    curl_easy_getinfo(Handle(), CURLINFO_STARTTRANSFER_TIME, &_response.SecondsUntilAnswer);
    // A server may well refuse to send the rest of a file that is whole already.
    const bool isError = IsDownload() ? end != CURLE_OK : _response.Code >= 400;
    _response.Result = isError ? WebResult::ProtocolError : WebResult::Success;
    if (isError) _response.Error = _statusLine;
    return std::move(_response);
  }

 private:
  template <class Value>
  void Set(CURLoption option, Value value) {
    const CURLcode answer = curl_easy_setopt(Handle(), option, value);
    if (answer != CURLE_OK) throw InvalidOperation(std::string("Web access: ") + curl_easy_strerror(answer));
  }

  void StateDownload() {
    const std::filesystem::path path = _request.DownloadPath;
    std::error_code refused;
    std::filesystem::create_directories(path.parent_path(), refused);
    _file.open(path, std::ios::binary | std::ios::app | std::ios::ate);
    Set(CURLOPT_RESUME_FROM_LARGE, std::max<curl_off_t>(_file.tellp(), 0));
    Set(CURLOPT_FAILONERROR, 1L);
  }

  void StateMethodAndBody() {
    if (_request.Method == "HEAD") return Set(CURLOPT_NOBODY, 1L);
    if (_request.Method == "GET" && _request.Body.empty()) return;
    Set(CURLOPT_POST, 1L);
    // On a connection that was used before, one that ends without an answer would be sent again: by then, it may be done.
    Set(CURLOPT_FRESH_CONNECT, 1L);
    Set(CURLOPT_POSTFIELDS, _request.Body.data());
    Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(_request.Body.size()));
    if (_request.Method != "POST") Set(CURLOPT_CUSTOMREQUEST, _request.Method.c_str());
  }

  void StateHeaders() {
    // Without a value the library leaves out what it would add by itself: a form's content type, a wait
    // before the body.
    AddHeader("Expect:");
    const bool namesType = std::any_of(
        _request.Headers.begin(), _request.Headers.end(),
        [](const WebHeader& header) { return curl_strequal(header.Name.c_str(), "Content-Type"); });
    if (!namesType)
      AddHeader(_request.Body.empty() ? "Content-Type:" : "Content-Type: application/octet-stream");
    for (const auto& [name, value] : _request.Headers)
      AddHeader(value.empty() ? name + ";" : name + ": " + value);
    Set(CURLOPT_HTTPHEADER, _headers.get());
  }

  void AddHeader(const std::string& line) {
    curl_slist* longer = curl_slist_append(_headers.get(), line.c_str());
    if (!longer) throw std::bad_alloc();
    _headers.release();
    _headers.reset(longer);
  }

  void StateWhomToTrust() {
    Set(CURLOPT_SSL_VERIFYPEER, 1L);
    Set(CURLOPT_SSL_VERIFYHOST, 2L);
    Set(CURLOPT_SSLVERSION, static_cast<long>(CURL_SSLVERSION_TLSv1_2));
    if (!_settings.AuthorityFile.empty()) Set(CURLOPT_CAINFO, _settings.AuthorityFile.c_str());
    Set(CURLOPT_PROTOCOLS_STR, "http,https");
    // What was asked in secret isn't told in the clear.
    const bool isSecret = curl_strnequal(_request.Url.c_str(), "https:", 6);
    Set(CURLOPT_REDIR_PROTOCOLS_STR, isSecret ? "https" : "http,https");
    Set(CURLOPT_FOLLOWLOCATION, 1L);
    Set(CURLOPT_MAXREDIRS, 20L);
    const char* direct = std::getenv("no_proxy");
    Set(CURLOPT_NOPROXY, (std::string("localhost,127.0.0.1,::1,") + (direct ? direct : "")).c_str());
  }

  void StateReceivers() {
    Set(CURLOPT_HEADERDATA, this);
    Set(
        CURLOPT_HEADERFUNCTION, +[](char* data, size_t, size_t size, void* self) {
          return static_cast<Transfer*>(self)->ReceiveHeader({data, size}) ? size : 0;
        });
    Set(CURLOPT_WRITEDATA, this);
    Set(
        CURLOPT_WRITEFUNCTION, +[](char* data, size_t, size_t size, void* self) {
          return static_cast<Transfer*>(self)->ReceiveBody({data, size}) ? size : 0;
        });
    if (!_request.Progress) return;
    Set(CURLOPT_NOPROGRESS, 0L);
    Set(CURLOPT_XFERINFODATA, this);
    Set(
        CURLOPT_XFERINFOFUNCTION,
        +[](void* self, curl_off_t expected, curl_off_t received, curl_off_t, curl_off_t sent) {
          const Transfer& transfer = *static_cast<Transfer*>(self);
          WebProgress& progress = *transfer._request.Progress;
          if (expected > 0) progress.Expected = transfer._receivedBefore + expected;
          progress.Received = transfer._receivedBefore + received;
          progress.Sent = sent;
          return 0;
        });
  }

  bool ReceiveHeader(std::string_view line) {
    _headerBytes += line.size();
    if (_headerBytes > HEADER_LIMIT) return Refuse("The response's headers are too large");
    while (!line.empty() && IsOneOf(line.substr(line.size() - 1), "\r\n ")) line.remove_suffix(1);
    const size_t colon = line.find(':');
    if (line.starts_with("HTTP/")) {
      // After a redirect the headers begin anew.
      _statusLine = line;
      _response.Headers.clear();
    } else if (colon != line.npos) {
      const size_t value = line.find_first_not_of(' ', colon + 1);
      _response.Headers.push_back(
          {std::string(line.substr(0, colon)), std::string(value == line.npos ? "" : line.substr(value))});
    }
    return true;
  }

  bool ReceiveBody(std::string_view bytes) {
    if (IsDownload()) {
      _file.write(bytes.data(), static_cast<std::streamsize>(bytes.size())).flush();
      return _file ? true : Refuse("The file can't be written");
    }
    if (_response.Body.size() + bytes.size() > _settings.BodyLimit)
      return Refuse("The response is too large");
    _response.Body += bytes;
    return true;
  }

  bool Refuse(std::string reason) {
    _refusal = std::move(reason);
    return false;
  }

  long Code() const {
    long code = 0;
    curl_easy_getinfo(Handle(), CURLINFO_RESPONSE_CODE, &code);
    return code;
  }
  bool IsDownload() const { return !_request.DownloadPath.empty(); }

  const WebRequest _request;
  const WebSettings& _settings;
  const uint64_t _receivedBefore =
      _request.Progress ? _request.Progress->Received.load() : 0;  // by earlier attempts
  const std::unique_ptr<CURL, EndsHandle> _handle;
  std::unique_ptr<curl_slist, EndsHandle> _headers;
  WebResponse _response;
  std::string _statusLine;
  size_t _headerBytes = 0;
  std::ofstream _file;
  std::string _refusal;
  char _error[CURL_ERROR_SIZE] = {};
};

}  // namespace

// The thread that all exchanges run on. Others only hand it new ones, and wake it.
class WebClient::Network {
 public:
  Network() : _transfers((PrepareLibrary(), curl_multi_init())), _thread([this] { Run(); }) {}
  // Whoever cancels a request may hold this for a moment longer than the client.
  ~Network() { curl_multi_cleanup(_transfers); }

  void Add(std::unique_ptr<Transfer> transfer) {
    {
      std::lock_guard lock(_lock);
      _added.push_back(std::move(transfer));
    }
    Wake();
  }
  void Wake() { curl_multi_wakeup(_transfers); }
  void End() {
    _isEnding = true;
    Wake();
    _thread.join();
  }

 private:
  using Transfers = std::vector<std::unique_ptr<Transfer>>;

  static void PrepareLibrary() {
    static const CURLcode prepared = curl_global_init(CURL_GLOBAL_DEFAULT);
    if (prepared != CURLE_OK) throw InvalidOperation("Web access can't start.");
  }

  void Run() {
    // Writing to a connection that the server has closed is a failure to report, not a reason to end the
    // process.
    sigset_t closedPipe;
    sigemptyset(&closedPipe);
    sigaddset(&closedPipe, SIGPIPE);
    pthread_sigmask(SIG_BLOCK, &closedPipe, nullptr);
    while (!_isEnding) {
      StartAdded();
      EndCancelled([](const Transfer& transfer) { return transfer.Token.IsCancelled(); });
      int running = 0;
      curl_multi_perform(_transfers, &running);
      EndFinished();
      curl_multi_poll(_transfers, nullptr, 0, int{Orvex::MS_PER_MINUTE}, nullptr);
    }
    StartAdded();
    EndCancelled([](const Transfer&) { return true; });
  }

  void StartAdded() {
    Transfers added;
    {
      std::lock_guard lock(_lock);
      added.swap(_added);
    }
    for (auto& transfer : added) {
      curl_multi_add_handle(_transfers, transfer->Handle());
      _running.push_back(std::move(transfer));
    }
  }

  template <class Condition>
  void EndCancelled(Condition isCancelled) {
    for (size_t i = _running.size(); i-- > 0;) {
      if (isCancelled(*_running[i])) TakeOut(*_running[i])->Source.SetCancelled();
    }
  }

  void EndFinished() {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(_transfers, &left)) {
      if (message->msg != CURLMSG_DONE) continue;
      const CURLcode end = message->data.result;
      Transfer* finished = nullptr;
      curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &finished);
      End(*finished, end);
    }
  }

  void End(const Transfer& ended, CURLcode how) {
    const std::unique_ptr<Transfer> transfer = TakeOut(ended);
    transfer->Source.SetResult(transfer->Finish(how));
  }

  std::unique_ptr<Transfer> TakeOut(const Transfer& ended) {
    const auto place =
        std::find_if(_running.begin(), _running.end(), [&](auto& one) { return one.get() == &ended; });
    std::unique_ptr<Transfer> transfer = std::move(*place);
    _running.erase(place);
    curl_multi_remove_handle(_transfers, transfer->Handle());
    return transfer;
  }

  CURLM* const _transfers;
  std::mutex _lock;
  Transfers _added;
  Transfers _running;
  std::atomic<bool> _isEnding = false;
  std::thread _thread;
};

WebClient::WebClient(WebSettings settings)
    : _settings(std::move(settings)), _network(std::make_shared<Network>()) {}

WebClient::~WebClient() { _network->End(); }

Task<WebResponse> WebClient::Send(WebRequest request, CancellationToken token) {
  Check(request);
  if (token.IsCancelled()) return Task<WebResponse>::Failed(std::make_exception_ptr(Cancelled()));
  if (IsLocalFile(request)) {
    return RunInBackground([request = std::move(request), token, settings = _settings] {
      token.ThrowIfCancelled();
      return ReadLocalFile(request, settings);
    });
  }
  auto transfer = std::make_unique<Transfer>(std::move(request), token, _settings);
  transfer->Wakes = token.WhenCancelled([network = _network] { network->Wake(); });
  Task<WebResponse> response = transfer->Source.GetTask();
  _network->Add(std::move(transfer));
  return response;
}

}  // namespace Engine
