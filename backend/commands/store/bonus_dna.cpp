// Who becomes a member because a creature would have brought members more gets that DNA, once for each new membership.
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/rewards/payout.h"
#include "backend/store/store.h"
#include "data/framework/assets_manager.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/store/vip_offers.h"

namespace Backend {

using namespace Zal;

namespace {

struct BonusDna {
  static constexpr const char* KIND = "bonus dna";
  void Describe(Engine::Fields& fields) { fields("due", IsDue); }
  // A mark and not a count: two memberships bought before the DNA is fetched bring it once.
  bool IsDue = false;
};

void Give(Session& session, const GiveBonusDNAReward_Request& request, GiveBonusDNAReward_Response& answer) {
  BonusDna& bonus = session.Player->Get<BonusDna>();
  const auto rules = GetConfiguration<DroneVIPUpsellConfig>();
  // Whatever type the client names is looked up as DNA; if there is none, species stays null and
  // the request is refused below.
  const auto dna =
      DataManager::Instance().GetResource<CreatureDNAResource>(static_cast<int32_t>(request.ResourceType));
  const auto species = dna ? dna->Creature() : nullptr;
  // The order matters: rules and species are tested for null before the rarity is read through
  // them.
  if (!bonus.IsDue || !rules || !species || !rules->IsEligible(*species->Rarity()))
    throw Refused(CommandResults::NO_REWARD);
  // Cleared only after all checks, so asking for a creature that isn't eligible doesn't cost him
  // the bonus. He may ask again for another.
  bonus.IsDue = false;
  Payout payout(*session.Player);
  // The amount follows from the creature's rarity and the rules; the client has no say in it.
  payout.GiveDna(*species, rules->GetBonusDNA(*species->Rarity()));
  payout.Tell(answer);
}

}  // namespace

const Area BONUS_DNA([](CommandTable& commands) { commands.Add<GiveBonusDNAReward_Request>(&Give); });
const Area BONUS_DNA_DEEDS([](Deeds& deeds) {
  // Hears of sales through the deed, so it needn't know which command sold the membership.
  deeds.On<ItemSold>([](Account& player, const ItemSold& sold) {
    const bool isMembership = sold.Item.ItemProduct && sold.Item.ItemProduct->SubscriptionProduct;
    if (isMembership) player.Get<BonusDna>().IsDue = true;
  });
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<BonusDna>(); });
});

}  // namespace Backend
