#include "engine/animation/clip_player.h"

#include "engine/scene/world.h"

namespace Engine {

bool ClipPlayer::Play(const std::string& name) {
  const AnimationState* clip = _clips->Find(name);
  if (!clip && name.empty() && !Clips().empty()) clip = Clips().front().get();
  if (!clip) return false;
  _playing = clip->Name;
  Rewind();
  return true;
}

void ClipPlayer::PlayQueued(const std::string& name) {
  if (!IsPlaying()) {
    Play(name);
  } else if (_clips->Find(name)) {
    _queue.push_back(name);
  }
}

void ClipPlayer::Stop() {
  _playing.clear();
  _queue.clear();
  Rewind();
}

void ClipPlayer::OnFrame() {
  const AnimationState* clip = _clips->Find(_playing);
  if (!clip) return;
  _time += GetWorld().Clock.Delta();
  const std::vector<AnimationCall> calls = clip->Calls;
  while (_nextCall < calls.size() && calls[_nextCall].Time <= _time && _playing == clip->Name) {
    calls[_nextCall++].Run(Owner());
  }
  if (_playing != clip->Name || _time < clip->Length) return;
  if (clip->Loops && _queue.empty()) {
    Rewind();
  } else if (_queue.empty()) {
    Stop();
  } else {
    const std::string next = _queue.front();
    _queue.pop_front();
    Play(next);
  }
}

}  // namespace Engine
