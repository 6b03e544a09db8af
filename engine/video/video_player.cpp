#include "engine/video/video_player.h"

#include "engine/core/log.h"
#include "engine/scene/world.h"
#include "engine/tasks/background.h"
#include "engine/video/video_file.h"

namespace Engine {

struct VideoPlayer::Opened {
  std::shared_ptr<VideoReader> Reader;
  Ptr<Sound> Recording;
  Ptr<Texture> First = New<Texture>();
};

void VideoPlayer::Describe(Fields& fields) { fields("_sound", _sound, OnSameObject{}); }

void VideoPlayer::Open(const std::string& path) {
  Close();
  Start(Load(path, _openings));
}

void VideoPlayer::Close() {
  _openings++;
  _isPlaying = false;
  if (_sound) _sound->Stop();
  _reader = nullptr;
  _shown = _next = nullptr;
}

Routine VideoPlayer::Load(std::string path, int opening) {
  const Task<Opened> loading = RunInBackground([path] {
    Opened opened{std::make_shared<VideoReader>(path), VideoReader::ReadSound(path)};
    if (!opened.Reader->Next(*opened.First)) throw FormatError("It has no pictures.");
    return opened;
  });
  co_await Until([loading] { return loading.IsDone(); });
  if (opening != _openings) co_return;
  if (!loading.IsSuccessful()) {
    LogWarning("Video", Engine::Describe(loading.Failure()));
    Failed.Raise();
    co_return;
  }
  const Opened& opened = loading.Result();
  _reader = opened.Reader;
  _shown = opened.First;
  _sound->Clip = nullptr;
  if (opened.Recording) {
    _sound->Clip = New<AudioClip>(path, float(opened.Recording->Samples.size()) / Sound::RATE);
    _sound->Clip->Recording = opened.Recording;
  }
  GoToStart();
  Ready.Raise();
}

void VideoPlayer::GoToStart() {
  _isPlaying = false;
  _time = 0;
  _sound->Stop();
  _reader->GoToStart();
  _reader->Next(*_shown);
  _next = New<Texture>();
  _nextTime = _reader->Next(*_next);
}

void VideoPlayer::Play() {
  if (!_reader) return;
  _isPlaying = true;
  _sound->Play();
}

void VideoPlayer::Pause() {
  _isPlaying = false;
  _sound->Pause();
}

void VideoPlayer::OnFrame() {
  if (!_isPlaying) return;
  _time += GetWorld().Clock.UnscaledDelta();
  while (_nextTime && *_nextTime <= _time) {
    std::swap(_shown, _next);
    _nextTime = _reader->Next(*_next);
  }
  if (_nextTime || _time < _reader->Length()) return;
  GoToStart();
  Ended.Raise();
}

}  // namespace Engine
