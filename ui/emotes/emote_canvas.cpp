#include "ui/emotes/emote_canvas.h"

#include "battle/match/match_controller.h"
#include "commands/battle/talk_messages.h"
#include "events/battle_hud_events.h"
#include "events/emote_events.h"
#include "ui/battle/parts/aside_for_emotes.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float TOP_OF_ALLIES = 1000;

// For the first of the allies' bubbles.
Engine::Vector2 WayOverTray(float heightOfButtons) {
  return {0, EmoteTrayBattleDisplay::TopOfTray(heightOfButtons) + EmoteBase::HEIGHT + 20 - TOP_OF_ALLIES};
}

}  // namespace

void EmoteCanvas::Describe(Engine::Fields& fields) {
  fields("_emotes", _emotes, Engine::OnSameObject{});
  fields("_messages", _messages, Engine::OnSameObject{});
  fields("_alliesDisplay", _alliesDisplay);
  fields("_opponentsDisplay", _opponentsDisplay);
  fields("_tray", _tray);
}

void EmoteCanvas::ArrangeTemplate() {
  constexpr float MARGIN = 30;
  constexpr Engine::Vector2 SIZE{EmoteBase::WIDTH, 4 * EmoteBase::HEIGHT};
  GatherOverScreen(*this);
  // Under the creatures of the one side, and over those of the other one.
  Place(*_alliesDisplay, {0, 0}, {MARGIN + SIZE.X / 2, TOP_OF_ALLIES - SIZE.Y / 2}, SIZE);
  _alliesDisplay->Owner().Add<AsideForEmotes>().Way = WayOverTray(EmoteTrayBattleDisplay::ABOVE_CHOICES);
  Place(*_opponentsDisplay, {1, 1}, {-MARGIN - SIZE.X / 2, -500 - SIZE.Y / 2}, SIZE);
}

void EmoteCanvas::AddToResult(Engine::SceneObject& screen) {
  constexpr float ABOVE_CONTINUE = 312;
  if (!MatchController::Instance().Settings.IsGameModeWithEmote()) return;
  EmoteCanvas& canvas = Engine::Instantiate(Engine::Template<EmoteCanvas>(), &screen);
  canvas._isAtResult = true;
  canvas._messages->SetEnabled(false);  // nobody waits for anybody any more
  canvas._tray->PutAt(ABOVE_CONTINUE);
  canvas._alliesDisplay->Owner().Get<AsideForEmotes>()->Way = WayOverTray(ABOVE_CONTINUE);
}

void EmoteCanvas::OnCreated() {
  _emotes->ShowOver(*_alliesDisplay, *_opponentsDisplay);
  _messages->ShowOver(*_alliesDisplay, *_opponentsDisplay);
}

void EmoteCanvas::OnFirstFrame() {
  if (_isAtResult) return EventDelegate::FireSendBattleEndEmoteEvent(false);
  EventDelegate::FireSendBattleStartEmoteEvent(false);
  // After a restart, too.
  if (MatchController::Instance().IsRejoining())
    EventDelegate::FireSendBattleSystemMessageEvent(int64_t(BattleSystemMessageContent::PLAYER_RECONNECTED));
}

}  // namespace Zal
