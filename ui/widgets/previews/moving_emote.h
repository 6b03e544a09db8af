// Shows an emote that moves: all frames of its picture, one after the other, until the picture shows something else. Others who
// show it at the same time move in step.
//
//   ShowMovingEmote(*_picture, *emote);      // a Ref<PreviewImageLoader>
#pragma once
#include "data/framework/content.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

void ShowMovingEmote(PreviewImageLoader& picture, const EmoteData& emote);
// The same for a picture that shows the emote already.
void MoveEmote(PreviewImageLoader& picture, const EmoteData& emote);
// Whoever is gone by the time it is loaded stays silent.
void PlayEmoteSound(Engine::Component& whose, const SoundLink& sound);
// What the picture shows from now on stands still.
void StopEmote(Engine::SceneObject& picture);

// On a picture: a tap plays the emote's sound, unless the picture lies in something that can be tapped itself.
class EmoteTap : public Engine::Component {
 public:
  void Follow(const SoundLink& sound);
  void Forget() { _listeners.Clear(); }
};

}  // namespace Zal
