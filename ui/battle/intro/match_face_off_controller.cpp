#include "ui/battle/intro/match_face_off_controller.h"

#include <algorithm>
#include <set>

#include "battle/match/match_controller.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "events/battle_hud_events.h"
#include "events/emote_events.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float SECONDS_SHOWN = 3.2f, SECONDS_TO_CLOSE = 0.4f;

}  // namespace

void MatchFaceOffController::Describe(Engine::Fields& fields) {
  fields("_screen", _screen);
  fields("_upper", _upper);
  fields("_lower", _lower);
  fields("_line", _line);
  fields("_versus", _versus);
  fields("_playerInfoCard", _playerInfoCard);
}

void MatchFaceOffController::ArrangeTemplate() {
  PutPart(Owner(), {}, {});
  RectOf(*this).Stretch();
  PutPart(*_screen, {}, {});
  RectOf(*_screen).Stretch();
  for (Engine::SceneObject* const part :
       {&_upper->Owner(), &_lower->Owner(), &_line->Owner(), &_versus->Owner()})
    part->SetParent(_screen.Get(), Engine::KeepPlace::Local);
  PlaceSurface(*_upper, {}, {}, Engine::Lerp(OPPONENT, Hex(0x1A0D22), 0.55f).WithAlpha(0.94f));
  PlaceSurface(*_lower, {}, {}, Engine::Lerp(ALLY, Hex(0x08192A), 0.55f).WithAlpha(0.94f));
  PlaceSurface(*_line, {}, {1120, 14}, GOLD);
  PlaceLabel(*_versus, {}, {500, 300}, 250);
  _versus->Colour = GOLD;
  _screen->SetActive(false);
}

void MatchFaceOffController::OnEnabled() {
  _listeners.Add(EventDelegate::ShowFaceOff, [this] { Show(); });
}

void MatchFaceOffController::Show() {
  const MatchController& match = MatchController::Instance();
  if (!match.IsShowFaceOff()) return;
  _screen->SetActive(true);
  // Nothing lies over those who are introduced.
  EventDelegate::FireSetEmoteDisplayButtonActiveEvent(false);
  _versus->SetText(Localize("IDS_BATTLE_VERSUS"));
  AddCards(match.GetOpponentTeamIndex(), {0, 470}, -1200);
  AddCards(match.GetMyTeamIndex(), {0, -470}, 1200);
  Start(Animate(SECONDS_TO_CLOSE, Easing::SineEaseIn, [this](float share) { Close(share); }));
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Battle_FaceOff"));
  Start(EndLater());
}

// Both halves meet in the middle, and what stands between them is struck into it.
void MatchFaceOffController::Close(float share) {
  constexpr float LARGER = 3;
  RectOf(*_upper).SetAnchors({0, 1 - share / 2}, {1, 1.01f});
  RectOf(*_lower).SetAnchors({0, -0.01f}, {1, share / 2});
  for (const auto& half : {_upper, _lower}) {
    RectOf(*half).SetOffsetMin({-20, 0});
    RectOf(*half).SetOffsetMax({20, 0});
  }
  _line->SetAlpha(share);
  _versus->SetAlpha(share);
  const float scale = 1 + LARGER * (1 - share);
  _versus->Owner().LocalScale = {scale, scale, 1};
}

// Who has several seats is shown once.
void MatchFaceOffController::AddCards(int32_t team, Vector2 middle, float way) {
  const MatchController& match = MatchController::Instance();
  std::vector<Ptr<MatchPlayer>> players;
  std::set<int64_t> known;
  for (const int64_t seat : match.GetTeamSeats(team)) {
    const auto player = match.GetMatchPlayerFromSeat(seat);
    if (player && known.insert(player->AccountId).second) players.push_back(player);
  }
  constexpr float ROOM = 880, GAP = 20;
  const float scale = std::min(ROOM / ((FaceOffPlayerCard::SIZE.Y + GAP) * float(players.size())), 1.0f);
  const float step = (FaceOffPlayerCard::SIZE.Y + GAP) * scale;
  for (size_t i = 0; i < players.size(); i++) {
    FaceOffPlayerCard& card = Engine::Instantiate(_playerInfoCard, _screen.Get());
    card.Owner().LocalScale = {scale, scale, 1};
    RectOf(card).SetAnchoredPosition(middle + Vector2(0, (float(players.size() - 1) / 2 - float(i)) * step));
    card.SetData(*players[i]);
    card.SlideIn(way);
  }
}

Engine::Routine MatchFaceOffController::EndLater() {
  co_await Engine::Seconds(SECONDS_SHOWN);
  _screen->SetActive(false);
  EventDelegate::FireSetEmoteDisplayButtonActiveEvent(true);
  EventDelegate::FireFaceOffAnimationDone();
}

}  // namespace Zal
