#include "ui/battle/brawl/popup_brawl_crest_info.h"

#include "commands/battle/brawl_coins.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/records/events/brawl_event.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "features/live_events/glimra_event_extensions.h"
#include "features/live_events/live_events.h"
#include "session/player/resource_manager.h"

namespace Zal {

namespace {

Ptr<BrawlCrestConversionEvent> FindConversion() { return LiveEvents<BrawlCrestConversionEvent>::Current(); }

}  // namespace

void PopupBrawlCrestInfoPageOne::OnCreated() {
  _description->SetText(Localize("IDS_CREST_INFO_TEXT", {BrawlUtils::GetDailyBrawlCoinsLimit()}));
}

void PopupBrawlCrestInfoPageTwo::Describe(Fields& fields) {
  fields("_description", _description);
  fields("_brawlCrestAmount", _brawlCrestAmount);
  fields("_softcashAmount", _softcashAmount);
  fields("_countDownTimer", _countDownTimer);
}

void PopupBrawlCrestInfoPageTwo::OnCreated() {
  const auto conversion = FindConversion();
  if (!conversion) return;
  const int64_t crests =
      ResourceManager::Instance().GetCurrencyAmount(static_cast<int32_t>(SorvelResourceType::BrawlCoins));
  _description->SetText(Localize("IDS_CREST_CONVERSION_TEXT"));
  _brawlCrestAmount->SetText(TextOfNumber(crests) + " " + Localize("IDS_BRAWL_COINS"));
  _softcashAmount->SetText(TextOfNumber(crests * conversion->ConversionRate) + " " +
                           Localize("IDS_SOFTCASH"));
  _countDownTimer->SetPreTextLocId("IDS_CREST_CONVERSION_ENDS");
  _countDownTimer->NetTimer.SetEndIn(GlimraEventExtensions::GetRemainingTime(*conversion),
                                     TimeUnit::Millisecond);
  _countDownTimer->StartTimer();
}

void PopupBrawlCrestInfoController::OnFirstFrame() {
  SetTitle(Localize("IDS_CREST_INFO_TITLE"));
  std::vector<Panel> pages{TemplateOf<PopupBrawlCrestInfoPageOne>()};
  if (FindConversion()) pages.push_back(TemplateOf<PopupBrawlCrestInfoPageTwo>());
  SetPanelsAndDisplay(pages);
}

}  // namespace Zal
