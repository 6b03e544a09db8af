#include "ui/battle/brawl/crest_exchange.h"

#include "commands/framework/ask.h"
#include "commands/tournaments/seasonal_messages.h"
#include "core/params/callback.h"
#include "data/records/events/brawl_event.h"
#include "events/battle_tab_events.h"
#include "features/live_events/live_events.h"
#include "session/player/player_save.h"
#include "ui/battle/brawl/popup_brawl_crest_conversion.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void CrestExchange::Begin(Callback<> whenDone) {
  Stop();
  const auto season = LiveEvents<BrawlCrestConversionEvent>::Current();
  const std::string& former = PlayerSave::Instance().PlayerStatus->BrawlCrestConversionEventId;
  if (!season || season->TrackingId == former) return whenDone();
  _whenDone = std::move(whenDone);
  _listeners.Add(EventDelegate::BrawlCrestConvertedEvent, this, &CrestExchange::Show);
  Ask(BrawlCrestConversion_Request()).Forget();
}

void CrestExchange::Show(const Engine::Ptr<TypeAmount>& crests,
                         const std::vector<Engine::Ptr<Reward>>& rewards) {
  const auto whenDone = _whenDone;
  Stop();
  if (rewards.empty()) return whenDone();
  using Popup = PopupBrawlCrestConversion;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(Popup::DECREASED_CREST, crests);
  parameters->addParam(Popup::INCREASED_COIN, rewards);
  parameters->addParam(Popup::CALL_BACK_ACTION, whenDone);
  PopupManager::Instance().Show(Popup::POPUP_ID, parameters);
}

}  // namespace Zal
