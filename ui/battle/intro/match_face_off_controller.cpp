#include "ui/battle/intro/match_face_off_controller.h"

#include <set>

#include "battle/match/match_controller.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/util/localize.h"
#include "events/battle_hud_events.h"
#include "events/emote_events.h"
#include "ui/battle/battle_parts.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float SECONDS_SHOWN = 3.2f;

}  // namespace

void MatchFaceOffController::Describe(Engine::Fields& fields) {
  fields("_screen", _screen);
  fields("_ground", _ground);
  fields("_versus", _versus);
  fields("_playerInfoCard", _playerInfoCard);
}

void MatchFaceOffController::ArrangeTemplate() {
  PutPart(Owner(), {}, {});
  RectOf(*this).Stretch();
  PutPart(*_screen, {}, {});
  RectOf(*_screen).Stretch();
  for (Engine::SceneObject* const part : {&_ground->Owner(), &_versus->Owner()})
    part->SetParent(_screen.Get(), Engine::KeepPlace::Local);
  PlaceSurface(*_ground, {}, {}, Hex(0x08111F, 0.88f));
  RectOf(*_ground).Stretch();
  PlaceLabel(*_versus, {0, 0}, {400, 120}, 96);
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
  AddCards(match.GetOpponentTeamIndex(), {0, 330}, -1200);
  AddCards(match.GetMyTeamIndex(), {0, -330}, 1200);
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Battle_FaceOff"));
  Start(EndLater());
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
  const float step = FaceOffPlayerCard::SIZE.Y + 20;
  for (size_t i = 0; i < players.size(); i++) {
    FaceOffPlayerCard& card = Engine::Instantiate(_playerInfoCard, _screen.Get());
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
