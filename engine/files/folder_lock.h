// Keeps a folder for one process, or for one owner within it. The lock ends with its owner, also when the process is killed.
#pragma once
#include <string>

#include "engine/core/error.h"

namespace Engine {

class FolderInUse : public FileError {
  using FileError::FileError;
};

class FolderLock {
 public:
  // Makes a missing folder. Throws FolderInUse with this message when somebody else has it and keeps it.
  FolderLock(const std::string& folder, const std::string& messageWhenInUse);
  ~FolderLock();
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;

 private:
  int _file = -1;
};

}  // namespace Engine
