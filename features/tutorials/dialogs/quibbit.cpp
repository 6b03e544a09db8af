#include "features/tutorials/dialogs/quibbit.h"

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "engine/interface/rect_transform.h"

namespace Zal {

namespace {

constexpr float FROM_EDGE = 160;  // of the box, to its middle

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
  Owner().SetActive(isShown);
  if (!isShown) return;
  Engine::RectTransform& place = Engine::RectOf(*this);
  const Engine::Vector2 anchor = AnchorOf(dialog);
  place.SetAnchors(anchor, anchor);
  place.SetPivot({0.5f, anchor.Y});
  place.SetAnchoredPosition(dialog.QuibbitPosition + Engine::Vector2(FROM_EDGE * (1 - 2 * anchor.X), 0));
  // It looks at the words.
  const bool looksLeft = (dialog.QuibbitLookDirection.X < 0) != (anchor.X > 0.5f);
  Owner().LocalScale = dialog.QuibbitScale;
  if (looksLeft) Owner().LocalScale.X *= -1;
  Do(MotionOf(dialog.QuibbitAnimState));
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Guide_Voice"));
}

}  // namespace Zal
