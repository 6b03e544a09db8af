// What clients report of themselves: a file with a line of JSON for each batch, beside the backend's other files. It
// is kept for developers, and the oldest goes when it grows.
#pragma once
#include <string>

#include "engine/files/folder.h"

namespace Backend {

class ClientLog {
 public:
  static constexpr const char* FILE = "client-log.jsonl";

  explicit ClientLog(const Engine::Folder& folder) : _folder(folder) {}
  // Throws FormatError for what is no batch.
  void Keep(const std::string& batch) const;

 private:
  const Engine::Folder _folder;
};

}  // namespace Backend
