#include "ui/battle/intro/match_intro_controller.h"

#include "battle/match/match_controller.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/world.h"
#include "events/audio_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_playback_events.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr Vector2 SIZE{1080, 300};
constexpr float SECONDS_TO_FADE = 0.3f, SECONDS_SHOWN = 2.6f;
constexpr float POINT_SIDE = 84;

}  // namespace

void MatchIntroController::Describe(Engine::Fields& fields) {
  fields("_face", _face, Engine::OnSameObject{});
  fields("_look", _look, Engine::OnSameObject{});
  fields("_arena", _arena);
  fields("_introText", _introText);
  fields("_points", _points, Engine::Count{TOTAL_POINT_SLOT_COUNT_CAMPAIGN});
}

void MatchIntroController::ArrangeTemplate() {
  PutPart(Owner(), {}, SIZE);
  MakeSurface(*_face, Hex(0x16365C, 0.94f));
  _face->IsRaycastTarget = false;
  PutPart(_arena->Owner(), {0, SIZE.Y / 2 + ArenaIcon::SIZE.Y / 2 + 10}, ArenaIcon::SIZE);
  PlaceLabel(*_introText, {0, 56}, {SIZE.X - 60, 110}, 60);
  for (const auto& point : _points) {
    PutPart(point->Owner(), {}, {POINT_SIDE, POINT_SIDE});
    point->Sprite = Engine::New<Engine::Sprite>(POINT_ICON);
  }
  _look->Alpha = 0;
  _look->BlocksRaycasts = false;
}

void MatchIntroController::OnEnabled() {
  _listeners.Add(EventDelegate::StartMatchIntroEvent, this, &MatchIntroController::Begin);
  _listeners.Add(EventDelegate::FaceOffAnimationDone, [this] {
    if (std::exchange(_isFacingOff, false)) ShowObjective();
  });
  _listeners.Add(EventDelegate::OnIntendedPhaseChanged, [this](MatchPhase previous, MatchPhase present) {
    _hasFightBegun |= previous == MatchPhase::ReplacementChoice || present == MatchPhase::ActionChoice;
  });
}

void MatchIntroController::Begin() {
  const MatchController& match = MatchController::Instance();
  if (match.IsCatchingUp() || match.IsRejoining()) return EventDelegate::OnRequestToPlayLevelMusic();
  if (!match.IsShowFaceOff()) return ShowObjective();
  _isFacingOff = true;
  EventDelegate::FireShowFaceOff();
}

void MatchIntroController::ShowObjective() {
  _arena->Show(GetWorld().Get<NextArena>().Find());
  const MatchController& match = MatchController::Instance();
  const int32_t points = match.GetPointsNeeded(match.GetMyTeamIndex());
  const std::string several = points == 1 ? Localize("IDS_CAMPAIGN_MISSION_WIN_CONDITION_DEFEAT_SINGULAR")
                                          : Localize("IDS_DEFEAT_XX_CREATURES", {points});
  switch (match.Settings.GameMode) {
    case GameMode::Battle_Tuto:
    case GameMode::PvEChallenge:
    case GameMode::Campaign:
    case GameMode::Tour:
    case GameMode::IOT_BATTLE:
    case GameMode::Brawl:
      SetObjective(several, points);
      break;
    case GameMode::Raid:
    case GameMode::TourRaid:
    case GameMode::IOT_BOSS_BATTLE:
      SetObjective(Localize("IDS_DEFEAT_THE_BOSS"), 0);
      break;
    default:
      SetObjective(match.IsSuddenDeath ? Localize("IDS_TOURNRESTRIC_VICTORY_DESC")
                   : points == 3       ? Localize("IDS_DEFEAT_3_DINOS")
                                       : several,
                   points);
  }
  Start(PlayBanner());
}

void MatchIntroController::SetObjective(const std::string& text, int32_t points) {
  _introText->SetText(text);
  for (size_t i = 0; i < _points.size(); i++) {
    _points[i]->Owner().SetActive(int32_t(i) < points);
    RectOf(*_points[i]).SetAnchoredPosition({(float(i) - float(points - 1) / 2) * (POINT_SIDE + 16), -62});
  }
}

Engine::Routine MatchIntroController::PlayBanner() {
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Battle_Intro"));
  Start(Animate(SECONDS_TO_FADE, Easing::SineEaseInOut, [this](float share) { _look->Alpha = share; }));
  const double end = GetWorld().Clock.Time() + SECONDS_SHOWN;
  // It hides no creature that arrives, or that waits for the player's choice.
  const std::function<bool()> isOver = [this, end] {
    return _hasFightBegun || GetWorld().Clock.Time() >= end;
  };
  co_await Engine::Until(isOver);
  Start(Animate(SECONDS_TO_FADE, Easing::SineEaseInOut, [this](float share) { _look->Alpha = 1 - share; }));
  co_await Engine::Seconds(SECONDS_TO_FADE);
  EventDelegate::FireIntroAnimationDone();
  EventDelegate::OnRequestToPlayLevelMusic();
}

}  // namespace Zal
