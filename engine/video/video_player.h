// Plays a video on a texture, with its sound. It is opened in the background first; then its first picture stands there.
#pragma once
#include "engine/audio/audio_source.h"
#include "engine/core/event.h"
#include "engine/rendering/texture.h"
#include "engine/scene/component.h"

namespace Engine {

class VideoReader;

class VideoPlayer : public Component {
 public:
  void Describe(Fields& fields) override;

  void Open(const std::string& path);
  void Close();
  // What is seen now; none until the video is ready.
  const Ptr<Texture>& Picture() const { return _shown; }
  bool IsPlaying() const { return _isPlaying; }
  // Goes on where it paused, and from the start after the end. Nothing happens before it is ready.
  void Play();
  void Pause();

  Event<> Ready;
  Event<> Ended;  // it stands at its start again
  // It can't be read: the log says why.
  Event<> Failed;

 private:
  struct Opened;

  void OnFrame() override;
  void OnDisabled() override { Close(); }
  Routine Load(std::string path, int opening);
  void GoToStart();

  Ref<AudioSource> _sound;
  std::shared_ptr<VideoReader> _reader;
  Ptr<Texture> _shown, _next;
  std::optional<double> _nextTime;  // when the next picture is due; none after the last one
  double _time = 0;
  bool _isPlaying = false;
  int _openings = 0;
};

}  // namespace Engine
