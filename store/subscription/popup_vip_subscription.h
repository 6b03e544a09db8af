// Sells the membership, and says what members get more of: first what the player was just looking at. Members see what they
// have.
//
//   PopupVipSubscription::Open({.Leads = MembershipPerk::DailyGifts});
#pragma once
#include "analytics/hub/tracking_words.h"
#include "data/records/resources/reward_data.h"
#include "store/catalogue/store_item.h"
#include "store/purchases/offered_choice.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/resource_preview_loader.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/rows.h"

namespace Zal {

enum class MembershipPerk { Drone, Incubators, DailyGifts, BattlePass, Expeditions, Isles, Count };

// What has become of an offer. A payment that fails, or waits for somebody else, declines nothing.
enum class MembershipChoice { Declined, Joined, Unpaid };

struct MembershipOffer {
  MembershipPerk Leads = MembershipPerk::Drone;
  std::string TitleKey = "IDS_BECOME_A_VIP";
  Ptr<StoreItem> Item = {};  // otherwise the usual membership
  std::string Special = {};  // something on top that comes with this offer only, as the player reads it
  // What members get in place of what he is about to take; otherwise he sees what joining brings.
  std::optional<RewardItemValue> Gift = {};
  // Where he buys it, for analytics. Some places have other names for an offer that he declines, for one that he takes, and
  // for a new member.
  const char* Context = TrackingContextType::Market;
  std::optional<PurchaseOrigin> WhenDeclined = {}, WhenTaken = {}, WhenMember = {};
  // Once he has answered, and a purchase has ended.
  std::function<void(MembershipChoice choice)> WhenDone = {};
};

class MembershipPerkRow : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(MembershipPerk perk);

 private:
  Ref<PreviewImageLoader> _icon;
  Ref<Text> _text;
};

class PopupVipSubscription : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupVipSubscription";

  static void Open(const MembershipOffer& offer = {});

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  static constexpr Key<MembershipOffer> OFFER = "offer";

  void OnEnabled() override;
  void OnDisabled() override;
  void SetPopupParameters(const Parameters& parameters) override;
  void ShowPerks();
  void Decline();
  void Join();
  void ShowGift(const Ptr<StoreItem>& onSale);
  static OfferedChoice ChoiceOf(const MembershipOffer& offer, const std::optional<PurchaseOrigin>& place);
  static Engine::Task<> Buy(MembershipOffer offer);

  Ref<Text> _title, _specialText;
  Ref<Engine::SceneObject> _perks, _gift, _rewards;
  Ref<Text> _legalText;
  Ref<PriceButton> _buyButton;
  Ref<Button> _closeButton;
  Rows<MembershipPerkRow> _rows{_perks};
  MembershipOffer _offer;
};

}  // namespace Zal
