#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "core/logging/log_wrapper.h"
#include "core/setup/definitions.h"
#include "events/live_event_events.h"
#include "events/store_events.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"
#include "session/start_up/bootstrap_modules.h"
#include "store/offers/conditional_upsell_bootstrap_module.h"
#include "store/offers/conditional_upsell_offer_manager.h"
#include "store/offers/contextual_offer_manager.h"
#include "store/offers/offer_moments.h"
#include "store/offers/offer_news.h"
#include "store/offers/popup_offer.h"
#include "store/offers/special_offers_section.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

void TakeOver(const GetContextualOffersSave_Response& answer) {
  if (answer.Save) PlayerSave::Instance().Set(*answer.Save);
}
// It may stay in the store.
void TakeOver(const ContextualOfferTriggered_Response& answer) {
  if (answer.Save) PlayerSave::Instance().Set(*answer.Save);
  EventDelegate::FireStoreRebuilt();
}

}  // namespace

const Setup OFFERS([](Engine::World& world) {
  DefineCommand<GetConditionalUpsell_Request>(world);
  RaiseWithAnswers<GetConditionalUpsell_Request>(world, &EventDelegate::FireConditionalUpsellRetrieved);
  DefineCommand<GetContextualOffersSave_Request>(world, &TakeOver);
  RaiseWithAnswers<GetContextualOffersSave_Request>(world, &EventDelegate::FireContextualOffersSaveRetrieved);
  DefineCommand<ContextualOfferTriggered_Request>(world, &TakeOver, {.Refused = Refusal::Unasked});
  FetchAtStartUp<GetContextualOffersSave_Request>(world);
  DefineStartUpModule<ConditionalUpsellBootstrapModule>(world);
  DefineManager<OfferMoments>(world);
  DefineManager<OfferNews>(world);
  DefineManager<ConditionalUpsellOfferManager>(world);
  DefineManager<ContextualOfferManager>(world);
  DefinePopup<PopupOffer>(world);
  DefineStoreSection<SpecialOffersSection>(world, StoreSectionType::SpecialOffer);
});

}  // namespace Zal
