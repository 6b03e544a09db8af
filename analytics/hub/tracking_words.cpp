#include "analytics/hub/tracking_words.h"

namespace Zal {

const GameContext GameContext::Battle{"battle"};
const GameContext GameContext::Geoloc{"geoloc"};
const GameContext GameContext::Market{"market"};
const GameContext GameContext::Settings{"settings"};
const GameContext GameContext::Debug{"debug"};
const GameContext GameContext::GrowthGuide{"growth_guide"};

const GameSubcontext GameSubcontext::Settings{"settings"};
const GameSubcontext GameSubcontext::Top{"market_top"};
const GameSubcontext GameSubcontext::MarketContainer{"market_container"};
const GameSubcontext GameSubcontext::MarketHardcash{"market_hardcash"};
const GameSubcontext GameSubcontext::MarketCoins{"market_coins"};
const GameSubcontext GameSubcontext::MarketSpecial{"market_special"};
const GameSubcontext GameSubcontext::MarketEquipment{"market_equipment"};
const GameSubcontext GameSubcontext::MarketAep{"market_aep"};
const GameSubcontext GameSubcontext::GeolocationRadar{"geolocation_radar"};
const GameSubcontext GameSubcontext::Debug{"debug"};
const GameSubcontext GameSubcontext::MarketNA{"market_na"};
const GameSubcontext GameSubcontext::FreeTrial{"free_trial_subscription"};
const GameSubcontext GameSubcontext::OfferPurchase{"offer_purchased"};

}  // namespace Zal
