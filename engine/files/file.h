// Whole files, read and written at once. What can't be done throws FileError with the path and the system's
// reason: DiskFull when there is no room.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/error.h"

namespace Engine {

class DiskFull : public FileError {
  using FileError::FileError;
};

std::string ReadFile(const std::string& path);
// None when there is no such file.
std::optional<std::string> ReadFileIfThere(const std::string& path);

// When a written file must be on the disk. Later takes no time, but a machine that stops soon afterwards may
// leave the new file damaged: it is for what can be had again.
enum class Flush { AtOnce, Later };

// Afterwards the path holds either the whole new content or, when this throws or, with AtOnce, the machine
// stops, the old file. Makes missing folders. Any thread.
void WriteFileAtomically(const std::string& path, std::string_view content, Flush flush = Flush::AtOnce);

// Renames a file that can't be used to the first free name of "NAME.damaged", "NAME.damaged-2" and so on,
// which it answers.
std::string SetFileAside(const std::string& path);

struct DiskSpace {
  uint64_t Total = 0;
  uint64_t Available = 0;
};
// Of the disk that holds the path, or would hold it once its folders are made.
DiskSpace DiskSpaceAt(const std::string& path);

}  // namespace Engine
