#include "features/tutorials/dialogs/quibbit.h"

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "engine/interface/rect_transform.h"

namespace Zal {

namespace {

const AssetIdentifier MODEL("global", "glimmertail_lab.object");

const char* MotionOf(QuibbitAnimState state) {
  switch (state) {
    case QuibbitAnimState::Pointing:
    case QuibbitAnimState::Showing:
      return "Interaction";
    case QuibbitAnimState::Joyful:
      return "LevelUp";
    case QuibbitAnimState::Determined:
      return "NextRound";
    case QuibbitAnimState::Scared:
    case QuibbitAnimState::Crying:
      return "Stun";
    default:
      return "Idle";
  }
}

Engine::Vector2 AnchorOf(const TutorialDialogData& dialog) {
  const float x = dialog.HorizontalAnchor == HorizontalAnchor::Left    ? 0
                  : dialog.HorizontalAnchor == HorizontalAnchor::Right ? 1
                                                                       : 0.5f;
  const float y = dialog.VerticalAnchor == VerticalAnchor::Top      ? 1
                  : dialog.VerticalAnchor == VerticalAnchor::Bottom ? 0
                                                                    : 0.5f;
  return {x, y};
}

}  // namespace

void Quibbit::Appear(const TutorialDialogData& dialog) {
  const bool isShown = dialog.QuibbitAnimState != QuibbitAnimState::Hidden;
  const bool wasShown = Owner().IsActive();
  Owner().SetActive(isShown);
  if (!isShown) return;
  Engine::RectTransform& place = Engine::RectOf(*this);
  const Engine::Vector2 anchor = AnchorOf(dialog);
  place.SetAnchors(anchor, anchor);
  place.SetPivot(anchor);  // at the edge of the screen, all of it is seen
  place.SetAnchoredPosition(dialog.QuibbitPosition);
  Owner().LocalScale = dialog.QuibbitScale;
  if (dialog.QuibbitLookDirection.X < 0) Owner().LocalScale.X *= -1;
  if (!wasShown || Vertices.empty()) Show(MODEL);
  Do(MotionOf(dialog.QuibbitAnimState));
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Guide_Voice"));
}

}  // namespace Zal
