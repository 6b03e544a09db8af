#include "engine/web/local_file.h"

#include <algorithm>
#include <filesystem>

#include "engine/core/contains.h"
#include "engine/core/error.h"
#include "engine/core/log.h"
#include "engine/files/file.h"

namespace Engine {

namespace {

constexpr std::string_view SCHEME = "file://";

bool IsBelow(const std::string& path, const std::string& folder) {
  const std::filesystem::path way = std::filesystem::path(path).lexically_relative(folder);
  return !way.empty() && *way.begin() != ".." && !Contains(path, '\0');
}

WebResponse Failed(WebResult result, std::string error) {
  return {.Result = result, .Error = std::move(error)};
}

}  // namespace

bool IsLocalFile(const WebRequest& request) { return request.Url.starts_with(SCHEME); }

WebResponse ReadLocalFile(const WebRequest& request, const WebSettings& settings) {
  const std::string path = std::filesystem::path(request.Url.substr(SCHEME.size())).lexically_normal();
  const auto& folders = settings.ReadableFolders;
  if (std::none_of(folders.begin(), folders.end(),
                   [&](const auto& folder) { return IsBelow(path, folder); })) {
    LogWarning("Engine.Web", "\"" + path + "\" is in no folder that may be read.");
    return Failed(WebResult::ConnectionError, "Unable to read data");
  }
  std::error_code missing;
  const uint64_t size = std::filesystem::file_size(path, missing);
  if (missing) return Failed(WebResult::ConnectionError, "Unable to read data");
  if (size > settings.BodyLimit) return Failed(WebResult::DataProcessingError, "The file is too large");

  WebResponse response{.Result = WebResult::Success, .Code = 200};
  try {
    if (request.Method != "HEAD") response.Body = ReadFile(path);
  } catch (const FileError&) {
    return Failed(WebResult::ConnectionError, "Unable to read data");
  }
  if (request.Progress) request.Progress->Received = request.Progress->Expected = response.Body.size();
  if (request.DownloadPath.empty()) return response;
  try {
    WriteFileAtomically(request.DownloadPath, response.Body);
  } catch (const FileError& error) {
    return Failed(WebResult::DataProcessingError, error.what());
  }
  response.Body.clear();
  return response;
}

}  // namespace Engine
