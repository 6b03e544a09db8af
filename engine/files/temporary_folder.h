// A new, empty folder that is deleted with all that is in it when this object goes: what a test or a trial
// run writes to.
#pragma once
#include "engine/files/folder.h"

namespace Engine {

class TemporaryFolder : public Folder {
 public:
  TemporaryFolder();
  ~TemporaryFolder();
  TemporaryFolder(const TemporaryFolder&) = delete;
  TemporaryFolder& operator=(const TemporaryFolder&) = delete;
};

}  // namespace Engine
