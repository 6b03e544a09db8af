// Moves a photo or a video from the game's own folder to where the player keeps his. He is asked first.
#pragma once
#include <string>

#include "engine/tasks/task.h"

namespace Zal {

struct ArSaveToPhotos {
  enum class Outcome { Saved, NotAllowed, DiskFull, Failed };
  // Unless it is saved, the file stays where it is.
  static Engine::Task<Outcome> Save(std::string path, bool isVideo);
  // A video, at once, while the game ends. Nobody can be asked any more: unless he has allowed it before, it stays where it is,
  // and the answer is false.
  static bool SaveAtEnd(const std::string& path);
};

}  // namespace Zal
