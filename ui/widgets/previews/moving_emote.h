// Shows an emote that moves: all frames of its picture, one after the other, until the picture shows something else. Others who
// show it at the same time move in step.
//
//   ShowMovingEmote(*_picture, *emote);      // a Ref<PreviewImageLoader>
#pragma once
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

void ShowMovingEmote(PreviewImageLoader& picture, const EmoteData& emote);
// The same for a picture that shows the emote already.
void MoveEmote(PreviewImageLoader& picture, const EmoteData& emote);
// What the picture shows from now on stands still.
void StopEmote(Engine::SceneObject& picture);

}  // namespace Zal
