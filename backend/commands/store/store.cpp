// The store: what can be had, and purchases with resources. Those for real money are in payments.cpp.
#include "backend/battle_pass/battle_pass.h"
#include "backend/commands/store/sale.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/player/mailbox.h"
#include "backend/rewards/missed_rewards.h"
#include "backend/tracking/resource_report.h"
#include "commands/rewards/reward_parameters.h"
#include "commands/rewards/webstore_purchases.h"
#include "core/logging/log_wrapper.h"
#include "data/records/resources/collectible_type_data.h"
#include "data/records/resources/resource_kinds.h"

namespace Backend {

using namespace Zal;

namespace {

// What is in an incubator, the player sees when he opens it.
void TakeOut(const OrvexNet::GameServerMap& reward, MissedRewards& rest) {
  // Goes through nested rewards first, then subtracts this one's own resource and collectible from
  // the lists. If an entry has 80 of a type and the incubator holds 50 of it, 30 stay; entries
  // that fall to 0 or below are dropped.
  const OrvexNet::SessionValue* const contents = reward.Find(RewardParameters::REWARD_ARRAY);
  if (contents && !contents->IsNull())
    for (const OrvexNet::SessionValue& each : *contents->ToList())
      if (const auto* const map = each.If<Ptr<OrvexNet::GameServerMap>>()) TakeOut(**map, rest);
  const auto type = reward.Get<int64_t>(RewardParameters::RESOURCE_TYPE);
  for (auto& [_, resources] : rest.Resources) {
    for (TypeAmount& one : resources.List)
      if (type != 0 && one.ResourceType == type)
        one.ResourceAmount -= reward.Get<int64_t>(RewardParameters::RESOURCE_AMOUNT);
    std::erase_if(resources.List, [](const TypeAmount& one) { return one.ResourceAmount <= 0; });
  }
  for (auto& [_, collectibles] : rest.Collectibles)
    std::erase(collectibles.Ids, reward.Get<std::string>(CollectibleParameters::COLLECTIBLE_ID));
}

// Gives 0 to 2, so a rise shows that a sale brought a pass: from 1 to 2 when the grand one is
// added.
int32_t PassesOf(Account& player) {
  const BattlePass& pass = PassOf(player);
  return int32_t(pass.PlayerOwnsPass) + int32_t(pass.PlayerOwnsGrandPremiumPass);
}

// It grows with what he has no room for.
int64_t AmountInMailbox(Account& player) {
  int64_t amount = 0;
  for (const auto& mail : player.Get<Mailbox>().Mails) amount += mail->Content.Get<int64_t>("a");
  return amount;
}

// By the identifier under which analytics know it.
struct DeliveredWebOrder {
  static constexpr const char* KIND = "web_order";
  void Describe(Engine::Fields& fields) {
    fields("account", Account);
    fields("item", Item);
  }
  int64_t Account = 0;
  std::string Item;
};

// Returns the new identifier under which the order is stored and reported, so that the mailbox
// entry in the answer can be matched with both.
std::string Note(Account& player, const StoreItemObject& item) {
  const Orvex::Guid id = Orvex::Guid::NewGuid();
  player.World.States.Get<DeliveredWebOrder>(id.ToText()) = {player.Id, item.ItemGUID};
  const auto price = item.ItemCost ? item.ItemCost->RealMoneyCost : nullptr;
  ResourceReport::NoteWebOrder(player, price ? price->ProductKey : item.ItemGUID, id);
  return id.ToText();
}

// What was bought outside of the game. The player has yet to see it.
void DeliverWebOrder(Session& session, const GetWebstorePurchases_Request&,
                     GetWebstorePurchases_Response& answer) {
  const std::string guid = session.World->WebOrder;
  if (guid.empty()) return;
  // The order is forgotten when the delivery is saved, not before. If saving fails it stays, and
  // the next request delivers it.
  session.World->States.WhenSaved([world = session.World] { world->WebOrder.clear(); });
  // An order is already paid, so it is looked up without FindItemOnSale and RequireOnSale:
  // sections, timers and limits don't hold it back.
  auto item = StoreItemObject::Find(guid);
  if (!item) session.Player->Did(ItemSought{guid, item});
  if (!item) return LogWrapper::LogError("Nobody sells what was ordered: " + guid);
  StorePurchase goods;
  // Both have to be read before Sell, as the difference tells whether a pass was gained or
  // something went to the mailbox.
  const int32_t passes = PassesOf(*session.Player);
  const int64_t inMailbox = AmountInMailbox(*session.Player);
  Sell(*session.Player, *item, PaidWith::RealMoney, goods);
  const std::string order = Note(*session.Player, *item);
  answer.NameKey = item->NameLoc;
  answer.IsWorth = goods.IsWorth;
  if (PassesOf(*session.Player) > passes)
    goods.MissedRewardId = KeepPassUntilSeen(*session.Player, guid, goods.MissedRewardId);
  // Takes the unseen rewards into a new object and strikes out the other purchases, so that the
  // answer holds just this order.
  answer.Purchases = New<MissedRewards>(session.Player->Get<UnseenRewards>().Rewards);
  for (const std::string& id : answer.Purchases->Ids())
    if (id != goods.MissedRewardId) answer.Purchases->Remove(id);
  for (const auto& reward : goods.Rewards) {
    if (reward->Get<std::string>(RewardParameters::REWARD_TYPE) != RewardParameters::RewardIncubator)
      continue;
    // The incubator is shown closed: it gets its own entry, and TakeOut removes its contents from
    // the lists so that they don't appear twice.
    answer.Purchases->Incubators[goods.MissedRewardId].List.push_back(
        {reward->Get<std::string>(RewardParameters::RewardId), {reward}});
    TakeOut(*reward, *answer.Purchases);
  }
  if (AmountInMailbox(*session.Player) > inMailbox) answer.Purchases->OrdersInMailbox.push_back(order);
}

void TellItems(Session& session, const GetStoreItemsList_Request&, GetStoreItemsList_Response& answer) {
  answer.Save = StorePurchases::Of(*session.Player);
}

void Buy(Session& session, const BuyStoreItem_Request& request, BuyStoreItem_Response& answer) {
  Account& player = *session.Player;
  // Comes before the other checks, so a request sent twice gets this result and is not charged
  // again, whatever has changed since.
  if (!player.Get<StorePurchases>().TakeOperation(request.OperationUID))
    throw Refused(CommandResults::OPERATION_ALREADY_PROCESSED);
  // A client that sends 0 states no version and skips this check.
  if (request.OnlineOptionVersion != 0 &&
      request.OnlineOptionVersion != player.World.Data.Of(player.Id)->Version())
    throw Refused(CommandResults::INVALID_OO_VERSION);
  const auto item = FindItemOnSale(player, request.ItemId);
  // A claimed advertisement still needs an item that has one, or Sell refuses.
  const PaidWith paid = request.AdBonusAwarded ? PaidWith::Advertisement : PaidWith::Resources;
  RequireOnSale(player, *item, paid);
  Sell(player, *item, paid, answer);
}

// --- Sold elsewhere: packs of boosts, beside the creature that lacks them.

void FindBoostPack(Account&, const ItemSought& sought) {
  const auto item = StoreItemObject::Find(sought.Guid);
  const auto product = item && item->ItemProduct ? item->ItemProduct->ResourceProduct : nullptr;
  // Leaves Found alone for other items, so FindItemOnSale goes on to refuse them unless another
  // listener knows them.
  if (product && product->ResourceTypeData.GetNoWarning().As<AEPResourceData>()) sought.Found = item;
}

// --- For developers

void MoveTimer(Session& session, const DebugSetTimedStoreItemTimer_Request& request,
               DebugSetTimedStoreItemTimer_Response& answer) {
  RequireDeveloper(session);
  int64_t& end = session.Player->Get<StorePurchases>().TimedStoreItems[request.StoreItemId];
  // Timestamp is a span here, added to the later of the present and the timer's end. A timer that
  // is over or was never set counts from now, so 60000 makes it end in one minute.
  end = std::max(end, session.World->Clock.Time()) + request.Timestamp;
  answer.StoreItemId = request.StoreItemId;
  answer.Timestamp = end;
}

void Cheat(Session& session, const CheatStore_Request& request, CheatStore_Response& answer) {
  RequireDeveloper(session);
  StorePurchases& store = StorePurchases::Of(*session.Player);
  // Timers and offers keep their state; without Modifications the answer just tells the counts.
  if (request.Modifications && request.Modifications->ResetsPurchaseLimits)
    store.StoreItemsPurchaseLimit.clear();
  answer.StoreItemsPurchaseLimit = store.StoreItemsPurchaseLimit;
}

}  // namespace

const Area STORE([](CommandTable& commands) {
  commands.Add<GetWebstorePurchases_Request>(&DeliverWebOrder);
  commands.Add<GetStoreItemsList_Request>(&TellItems);
  commands.Add<BuyStoreItem_Request>(&Buy);
  commands.Add<DebugSetTimedStoreItemTimer_Request>(&MoveTimer);
  commands.Add<CheatStore_Request>(&Cheat);
});
const Area STORE_DEEDS([](Deeds& deeds) {
  // This is how a GUID outside the sections gets from FindItemOnSale to FindBoostPack.
  deeds.On<ItemSought>(&FindBoostPack);
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<StorePurchases>(); });
});

}  // namespace Backend
