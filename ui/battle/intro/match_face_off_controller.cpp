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
// As long as the modes' data says.
constexpr float SECONDS_OF_BOSS = 4.2f, SECONDS_PER_CREATURE = 0.4f;

// From the left for a positive way, from the right for a negative one.
Engine::Routine SlideIn(Engine::Ref<Engine::CanvasGroup> look, float way, float delay) {
  constexpr float SECONDS = 0.5f;
  const Vector2 place = RectOf(*look).AnchoredPosition();
  look->Alpha = 0;
  if (delay > 0) co_await Engine::Seconds(delay);
  const std::function<void(float)> move = [look, place, way](float progress) {
    look->Alpha = std::min(progress, 1.0f);
    RectOf(*look).SetAnchoredPosition(place - Vector2(way * (1 - progress), 0));
  };
  co_await Animate(SECONDS, Easing::BackEaseOut, move);
  EventDelegate::FireFaceOffPlayerCardAnimationDone();
}

}  // namespace

void MatchFaceOffController::Describe(Engine::Fields& fields) {
  fields("_screen", _screen);
  fields("_upper", _upper);
  fields("_lower", _lower);
  fields("_line", _line);
  fields("_versus", _versus);
  fields("_playerInfoCard", _playerInfoCard);
  fields("_creatureCard", _creatureCard);
}

void MatchFaceOffController::ArrangeTemplate() {
  PutPart(Owner(), {}, {});
  RectOf(*this).Stretch();
  PutPart(*_screen, {}, {});
  RectOf(*_screen).Stretch();
  for (Engine::SceneObject* const part :
       {&_upper->Owner(), &_lower->Owner(), &_line->Owner(), &_versus->Owner()})
    part->SetParent(_screen.Get(), Engine::KeepPlace::Local);
  PlaceSurface(*_upper, {}, {}, Engine::Lerp(OPPONENT, Hex(0x1A0D22), 0.55f));
  PlaceSurface(*_lower, {}, {}, Engine::Lerp(ALLY, Hex(0x08192A), 0.55f));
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
  const bool isBoss = match.Settings.IsBossMode();
  EventDelegate::FireStartShowPlayerCards();
  if (isBoss) {
    Start(ShowCreatures());
  } else {
    AddCards(match.GetOpponentTeamIndex(), {0, 470}, -1200);
    AddCards(match.GetMyTeamIndex(), {0, -470}, 1200);
  }
  Start(Animate(SECONDS_TO_CLOSE, Easing::SineEaseIn, [this](float share) { Close(share); }));
  AudioManager::Instance().PlayAudioEventOneOff(
      MakeScreenSound(isBoss ? "Battle_Boss_FaceOff" : "Battle_FaceOff"));
  Start(EndLater(isBoss ? SECONDS_OF_BOSS : SECONDS_SHOWN));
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
    Start(SlideIn(card.Owner().Get<Engine::CanvasGroup>(), way, 0));
  }
}

// The match knows their health as soon as the halves have met.
Engine::Routine MatchFaceOffController::ShowCreatures() {
  co_await Engine::Seconds(SECONDS_TO_CLOSE);
  AddBoss();
  const MatchController& match = MatchController::Instance();
  const auto seats = match.GetTeamSeats(match.GetMyTeamIndex());
  constexpr float GAP = 14;
  const float step = FaceOffCreatureCard::SIZE.X + GAP, first = -step * float(std::ssize(seats) - 1) / 2;
  for (size_t i = 0; i < seats.size(); i++) {
    EventDelegate::FireShowNextFaceOffPlayerCard();
    AddCreature(seats[i], {first + float(i) * step, -480}, 1);
    AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Battle_Card_Whoosh"));
    co_await Engine::Seconds(SECONDS_PER_CREATURE);
  }
}

// He is the first of his side, and his helpers stand before him.
void MatchFaceOffController::AddBoss() {
  const MatchController& match = MatchController::Instance();
  const auto seats = match.GetTeamSeats(match.GetOpponentTeamIndex());
  if (seats.empty()) return;
  const auto helpers = float(std::ssize(seats) - 1);
  const bool isAlone = seats.size() == 1;
  constexpr float SCALE = 0.68f, STEP = 190;
  AddCreature(seats.front(), {0, isAlone ? 500.0f : 640.0f}, isAlone ? 1.7f : 1.25f);
  for (size_t i = 1; i < seats.size(); i++)
    AddCreature(seats[i], {(float(i) - (helpers + 1) / 2) * STEP, 270}, SCALE);
}

void MatchFaceOffController::AddCreature(int64_t seat, Vector2 place, float scale) {
  const MatchController& match = MatchController::Instance();
  const auto player = match.GetMatchPlayerFromSeat(seat);
  if (!player) return;
  FaceOffCreatureCard& card = Engine::Instantiate(_creatureCard, _screen.Get());
  card.Owner().LocalScale = {scale, scale, 1};
  RectOf(card).SetAnchoredPosition(place);
  card.SetData(*player);
  Start(SlideIn(card.Owner().Get<Engine::CanvasGroup>(), match.IsSeatInMyTeam(seat) ? 1200 : -1200, 0));
}

Engine::Routine MatchFaceOffController::EndLater(float seconds) {
  co_await Engine::Seconds(seconds);
  _screen->SetActive(false);
  EventDelegate::FireSetEmoteDisplayButtonActiveEvent(true);
  EventDelegate::FireFaceOffAnimationDone();
}

}  // namespace Zal
