#include "ui/widgets/previews/moving_emote.h"

#include "content/audio/audio_manager.h"
#include "content/bundles/asset_bundle_manager.h"
#include "data/records/social/emote_data.h"
#include "ui/shell/ui_manager.h"
#include "ui/widgets/hold_event_trigger.h"
#include "ui/widgets/previews/spritesheet_animator.h"

namespace Zal {

namespace {

void Move(Engine::SceneObject& picture, const SpritesheetAnimator::SpritesheetParams& frames) {
  const auto known = picture.Get<SpritesheetAnimator>();
  SpritesheetAnimator& animator = known ? *known : picture.Add<SpritesheetAnimator>();
  // It begins with the parameters that it has when it becomes active.
  animator.SetEnabled(false);
  animator.Parameters = frames;
  animator.SetEnabled(true);
}

}  // namespace

void ShowMovingEmote(PreviewImageLoader& picture, const EmoteData& emote) {
  const auto sheet = emote.Texture.GetNoWarning();
  if (!sheet) return;
  picture.LoadEmoteTextureFromBundle(*sheet, emote);
  MoveEmote(picture, emote);
}

void MoveEmote(PreviewImageLoader& picture, const EmoteData& emote) {
  const auto sheet = emote.Texture.GetNoWarning();
  if (!sheet || emote.FrameCount < 2 || !UIManager::IsValid()) return;  // which counts the frames
  SpritesheetAnimator::SpritesheetParams frames{.Rows = emote.Rows,
                                                .Columns = emote.Columns,
                                                .RowHeight = emote.RowHeight,
                                                .ColumnWidth = emote.ColumnWidth,
                                                .FrameCount = emote.FrameCount,
                                                .TimeScale = emote.TimeScale};
  AssetBundleManager::Instance().AwaitAsset<Engine::Sprite>(
      Engine::Ref(picture), *sheet, [&picture, frames](const Engine::Asset& loaded, const auto&) mutable {
        const auto sprite = loaded.As<Engine::Sprite>();
        const auto shown = picture.Owner().Get<Engine::Image>()->Sprite;
        // It may show something else by now.
        if (!sprite || !sprite->Texture || !shown || shown->Texture != sprite->Texture) return;
        frames.Texture = sprite->Texture;
        Move(picture.Owner(), frames);
      });
}

void PlayEmoteSound(Engine::Component& whose, const SoundLink& sound) {
  const auto asset = sound.GetNoWarning();
  if (!asset) return;
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<AudioEvent>(
      Engine::Ref(whose), *asset, [](const Engine::Asset& loaded, const std::string&) {
        if (const auto event = loaded.As<AudioEvent>()) AudioManager::Instance().PlayAudioEventOneOff(event);
      });
}

void StopEmote(Engine::SceneObject& picture) {
  if (const auto animator = picture.Get<SpritesheetAnimator>()) animator->SetEnabled(false);
}

void EmoteTap::Follow(const SoundLink& sound) {
  _listeners.Clear();
  const Engine::SceneObject* const around = Owner().Parent();
  if (around && around->GetAbove<Engine::ClickHandler>()) return;
  auto& touch = Sibling<HoldEventTrigger>();
  touch.SetEnabled(true);
  Sibling<Engine::Graphic>().IsRaycastTarget = true;
  _listeners.Add(touch.Tapped, [this, sound] { PlayEmoteSound(*this, sound); });
}

}  // namespace Zal
