// Videos as files: pictures with stereo sound, in a form that every player opens (MP4 with AAC and H.264, or MPEG-4 where
// the machine has no encoder for that). What can't be written or read throws FileError with the path and the reason:
// DiskFull when there is no room.
//
// Any thread, each object on one at a time.
#pragma once
#include <memory>
#include <optional>
#include <span>
#include <string>

#include "engine/audio/synthesiser.h"
#include "engine/core/ptr.h"
#include "engine/painter/picture.h"
#include "engine/rendering/texture.h"

namespace Engine {

class VideoWriter {
 public:
  // With or without Sound::RATE samples a second. The size is even in both directions.
  enum class Tracks { Pictures, PicturesAndSound };
  VideoWriter(std::string path, int width, int height, Tracks tracks);
  // Without Finish, nothing is left of the file.
  ~VideoWriter();

  // When it is to be seen, in seconds from the beginning. It is shown until the next one.
  void AddPicture(const Picture& picture, double time);
  // Goes on where the last one ended: left and right samples in turn, from -1 to 1.
  void AddSound(std::span<const float> stereo);
  void Finish();

 private:
  struct File;
  std::unique_ptr<File> _file;
};

class VideoReader {
 public:
  explicit VideoReader(std::string path);
  ~VideoReader();

  int Width() const;
  int Height() const;
  double Length() const;  // seconds

  // Puts the next picture on the texture, and answers when it is to be seen; none at the end.
  std::optional<double> Next(Texture& picture);
  // The next picture is the first one again.
  void GoToStart();
  // The sound of the first ten minutes; none in a silent video, and in one that others have made with another number of
  // samples a second.
  static Ptr<Sound> ReadSound(const std::string& path);

 private:
  struct File;
  std::unique_ptr<File> _file;
};

}  // namespace Engine
