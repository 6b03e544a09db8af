#include "social/chat/guild_chat_widget.h"

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/social/social_gifting.h"
#include "engine/scene/world.h"
#include "events/chat_events.h"
#include "events/settings_events.h"
#include "social/chat/chat_controller.h"
#include "social/chat/chat_texts.h"
#include "social/chat/popup_guild_chat.h"
#include "social/known_names.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

void GuildChatWidget::Describe(Engine::Fields& fields) {
  fields("_surface", _surface);
  fields("_timePlayerName", _timePlayerName);
  fields("_mostRecent", _mostRecent);
}

void GuildChatWidget::ArrangeTemplate() {
  constexpr float MARGIN = 24;
  Engine::RectOf(GatherParts(*this)).Stretch();
  MakeSurface(*_surface, Engine::Hex(0x34557D));
  PlaceFromTop(*_surface, 0, 0, SIZE);
  StyleLabel(*_timePlayerName, 28, Engine::TextAlignment::Left);
  PlaceFromTop(*_timePlayerName, MARGIN, 14, {SIZE.X - 2 * MARGIN, 40});
  StyleLabel(*_mostRecent, 32, Engine::TextAlignment::TopLeft);
  _mostRecent->IsBold = false;
  _mostRecent->Wraps = true;
  _mostRecent->HasTags = false;
  PlaceFromTop(*_mostRecent, MARGIN, 58, {SIZE.X - 2 * MARGIN, SIZE.Y - 74});
}

void GuildChatWidget::OnEnabled() {
  _surface->IsRaycastTarget = true;
  const auto refresh = [this](const auto&...) { _isDirty = true; };
  const auto refreshAtOnce = [this](const auto&...) {
    _cooldown = 0;
    _isDirty = true;
  };
  _listeners.Add(EventDelegate::ReadChatMessage, refresh);
  _listeners.Add(EventDelegate::ChatMissingInfoFetched, refreshAtOnce);
  _listeners.Add(EventDelegate::ChatPageLoaded, refreshAtOnce);  // with what was said meanwhile
  _listeners.Add(EventDelegate::TeenChatStateUpdated, refreshAtOnce);
  _listeners.Add(EventDelegate::MutePlayer, refreshAtOnce);
  _listeners.Add(EventDelegate::UnMutePlayer, refreshAtOnce);
  _cooldown = 0;
  _isDirty = true;
}

void GuildChatWidget::OnFrame() {
  _cooldown -= GetWorld().Clock.UnscaledDelta();
  if (!_isDirty || _cooldown > 0) return;
  _isDirty = false;
  const auto config = DataManager::Instance().Data.SocialGiftingConfig.Get();
  _cooldown = config ? config->SecondsBeforeUpdatingingGuildChatWidget : 0;
  Show();
}

void GuildChatWidget::Show() {
  const auto message = ChatController::Instance().MostRecentUserMessage();
  if (!message || ChatController::MustAsk()) {
    _timePlayerName->SetText(Localize("IDS_CHAT"));
    _mostRecent->SetText(Localize("IDS_CHAT_BEGIN"));
    return;
  }
  const bool isOwn = message->Account == RunningGame::Current().AccountId();
  const std::string name = isOwn ? Localize("IDS_YOU") : KnownNames::Instance().Of(message->Account);
  _timePlayerName->SetText(GetTimeText(message->Posted) + "  " + name);
  _mostRecent->SetText(BreakWideWords(message->Text, *_mostRecent, _mostRecent->Rect().Width()));
}

void GuildChatWidget::OnPointerClick(const Engine::PointerEvent&) { PopupGuildChat::Open(); }

}  // namespace Zal
