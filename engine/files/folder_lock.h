// Keeps a folder for one process, or for one owner within it. The lock ends with its owner, also when the process is killed.
#pragma once
#include <chrono>
#include <string>

#include "engine/core/error.h"

namespace Engine {

class FolderInUse : public FileError {
  using FileError::FileError;
};

class FolderLock {
 public:
  // Makes a missing folder. Throws FolderInUse with this message when somebody else has it for longer than that: whoever was
  // killed keeps it until the system has cleared up after him, which takes seconds on a busy machine.
  FolderLock(const std::string& folder, const std::string& messageWhenInUse,
             std::chrono::milliseconds patience = {});
  ~FolderLock();
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;

 private:
  int _file = -1;
};

}  // namespace Engine
