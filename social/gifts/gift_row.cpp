#include "social/gifts/gift_row.h"

#include "commands/gifts/gift_rules.h"
#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "creatures/tooltip/popup_creature_tool_tip.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/interface/label.h"
#include "events/chat_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "social/gifts/popup_donation_received.h"
#include "social/gifts/social_gift_manager.h"
#include "social/known_names.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::TextAlignment;

namespace {

constexpr float MARGIN = 24, PICTURE = 176, TEXT = PICTURE + 2 * MARGIN, BUTTON_WIDTH = 270;
constexpr float TEXT_WIDTH = GiftRow::WIDTH - TEXT - BUTTON_WIDTH - 2 * MARGIN;

// None for DNA that fits several.
Ptr<CreatureStaticData> SpeciesOf(const OrvexNet::GuildGift& gift) {
  const auto dna = DataManager::Instance().GetResource<CreatureDNAResource>(int32_t(gift.ResourceType));
  return dna ? dna->Creature() : nullptr;
}

DonationStatus StatusOf(const OrvexNet::GuildGift& gift) {
  return GiftRules::CanDonate(gift, PlayerSave::Instance().Get<DonationSave>());
}

}  // namespace

void GiftRow::Describe(Engine::Fields& fields) {
  fields("_surface", _surface);
  fields("_preview", _preview);
  fields("_sender", _sender);
  fields("_wish", _wish);
  fields("_owned", _owned);
  fields("_dnaBar", _dnaBar);
  fields("_donated", _donated);
  fields("_giveButton", _giveButton);
  fields("_donatorsButton", _donatorsButton);
}

void GiftRow::ArrangeTemplate() {
  Engine::RectOf(GatherParts(*this)).Stretch();
  MakeSurface(*_surface, Engine::Hex(0x34557D));
  PlacePart(*_surface, {0, 0, WIDTH, HEIGHT});
  PlacePart(*_preview, {MARGIN, (HEIGHT - PICTURE) / 2, PICTURE, PICTURE});
  _preview->Owner().Get<Engine::Image>()->IsRaycastTarget = true;
  StyleLabel(*_sender, 36, TextAlignment::Left);
  PlacePart(*_sender, {TEXT, 166, TEXT_WIDTH, 44});
  StyleLabel(*_wish, 30, TextAlignment::Left);
  _wish->IsBold = false;
  PlacePart(*_wish, {TEXT, 122, TEXT_WIDTH, 40});
  PlacePart(*_dnaBar, {TEXT, 68, TEXT_WIDTH, 44});
  StyleLabel(*_donated, 28, TextAlignment::Centre);
  PlacePart(*_donated, {TEXT, 68, TEXT_WIDTH, 44});
  StyleLabel(*_owned, 26, TextAlignment::Left);
  _owned->IsBold = false;
  PlacePart(*_owned, {TEXT, 20, TEXT_WIDTH, 38});
  PlacePart(*_giveButton, {WIDTH - MARGIN - BUTTON_WIDTH, 108, BUTTON_WIDTH, 92});
  PlacePart(*_donatorsButton, {WIDTH - MARGIN - BUTTON_WIDTH, 20, BUTTON_WIDTH, 72});
}

void GiftRow::OnEnabled() {
  _listeners.Add(_giveButton->Clicked, [this] { Start(Act()); });
  _listeners.Add(_giveButton->NotInteractableOnClick, [this] { ExplainWhyNot(); });
  _listeners.Add(_donatorsButton->Clicked, [this] { PopupDonationReceived::Open(_gift); });
  _listeners.Add(EventDelegate::ChatMissingInfoFetched, [this] {
    if (_gift) Show(_gift);
  });
}

// By value: it may be the one that is shown already.
void GiftRow::Show(Engine::Ptr<OrvexNet::GuildGift> gift) {
  const Engine::Ptr<OrvexNet::GuildGift> before = std::exchange(_gift, gift);
  const bool isOwn = SocialGiftManager::IsOwn(*gift);
  const std::string name = isOwn ? Localize("IDS_YOU") : KnownNames::Instance().Of(gift->Requester);
  _sender->SetText(name.empty() ? "…" : name);
  const auto dna = DataManager::Instance().GetResource<ResourceTypeData>(int32_t(gift->ResourceType));
  if (dna) {
    _preview->LoadResourcePreviewImage(*dna);
    _wish->SetText(Localize("IDS_REQUESTING_DNA", {Localize(dna->GetResourceLocalizeKeyName())}));
  }
  ShowProgress(before.Get());
  ShowNote();
  // What he gets for it stands there, too.
  _donatorsButton->Owner().SetActive(gift->Donated > 0 || !isOwn);
  SetLabel(*_donatorsButton, Localize(gift->Donated > 0 ? "IDS_GIFT_DONATORS" : "IDS_GIFT_INFO"));
  ShowButton();
  if (!before || before->Id != gift->Id)
    EventDelegate::OnGiftMessageCreated(gift->Id, Engine::Ref(Engine::RectOf(*this)));
}

// Its bar grows when somebody has given more of it, and stands there at once for another one.
void GiftRow::ShowProgress(const OrvexNet::GuildGift* before) {
  const float share = _gift->Requested > 0 ? float(_gift->Donated) / float(_gift->Requested) : 1;
  _donated->SetText(TextOfNumber(_gift->Donated) + " / " + TextOfNumber(_gift->Requested));
  const bool isSame = before && before->Id == _gift->Id;
  if (isSame && before->Donated == _gift->Donated && _growing.IsRunning()) return;
  _growing.Stop();
  if (!isSame || before->Donated >= _gift->Donated) return _dnaBar->SetNormalisedValue(share);
  const float from = _dnaBar->NormalisedValue();
  _growing = Start(Animate(1, Easing::QuadEaseOut, [this, from, share](float progress) {
    _dnaBar->SetNormalisedValue(Engine::Lerp(from, share, progress));
  }));
}

// How much of it the player has himself, of what his next level takes, and what he gets for giving.
void GiftRow::ShowNote() {
  const std::string owned =
      TextOfNumber(ResourceManager::Instance().GetCurrencyAmount(int32_t(_gift->ResourceType)));
  const auto species = SpeciesOf(*_gift);
  const auto creature = species ? PlayerSave::Instance().GetCreature(*species) : nullptr;
  std::string note =
      creature && !creature->IsMaxLevel()
          ? Localize("IDS_GIFT_OWNED_OF", {owned, TextOfNumber(creature->GetCurrentNextMaxDnaAmount())})
          : Localize("IDS_GIFT_OWNED", {owned});
  const TypeAmount reward = GiftRules::RewardFor(*_gift);
  const auto paid = DataManager::Instance().GetResource<ResourceTypeData>(int32_t(reward.ResourceType));
  if (!SocialGiftManager::IsOwn(*_gift) && paid && reward.ResourceAmount > 0)
    note += "   +" + TextOfNumber(reward.ResourceAmount) +
            " <sprite=" + std::to_string(paid->GetFontSpriteIndex()) + ">";
  _owned->SetText(note);
}

void GiftRow::ShowButton() {
  if (SocialGiftManager::IsOwn(*_gift)) {
    SetLabel(*_giveButton, Localize(GiftRules::IsDiscardable(*_gift) ? "IDS_DISCARD" : "IDS_COLLECT"));
    _giveButton->SetInteractable(GiftRules::IsCollectable(*_gift) || GiftRules::IsDiscardable(*_gift));
  } else {
    SetLabel(*_giveButton, Localize("IDS_GIFT_GIVE", {GiftRules::DonationAmountOf(*_gift)}));
    _giveButton->SetInteractable(StatusOf(*_gift) == DonationStatus::Ok);
  }
}

void GiftRow::OnPointerClick(const Engine::PointerEvent&) {
  const auto species = SpeciesOf(*_gift);
  if (!species) return;
  const auto creature = PlayerSave::Instance().GetOwnedCreature(*species);
  if (creature) {
    PopupCreatureToolTip::Show(creature, false);
  } else {
    PopupCreatureToolTip::Show(species);
  }
}

void GiftRow::ExplainWhyNot() const {
  const auto tell = [](const char* key) { ToasterNotificationCenter::Instance().Post(key); };
  if (SocialGiftManager::IsOwn(*_gift)) return tell("IDS_CANT_COLLECT_YET");
  switch (StatusOf(*_gift)) {
    case DonationStatus::Completed:
      return tell("IDS_ERROR_GIFT_COMPLETED");
    case DonationStatus::ResourceInvalid:
      return tell("IDS_ERROR_CANT_DONATE_THIS_RESOURCE");
    case DonationStatus::NotEnoughResource:
      return tell("IDS_ERROR_NOT_ENOUGH_RESOURCE");
    case DonationStatus::DonationRewardLimitReached:
      return tell("IDS_ERROR_COINS_FROM_DONATION_LIMIT");
    case DonationStatus::WeeklyDonationRewardLimitReached:
      return tell("IDS_REQUEST_ERROR_WEEKLY_DONATION_REWARD_LIMIT");
    case DonationStatus::CantMakeMoreDonation:
      return tell("IDS_ERROR_CANT_MAKE_MORE_DONATION");
    case DonationStatus::Ok:
    case DonationStatus::Expired:
      return tell("IDS_ERROR_GIFT_EXPIRED");
  }
}

Engine::Routine GiftRow::Act() {
  const InputBlock wait("Gift between players");
  const OrvexNet::GuildGift gift = *_gift;
  const Engine::Task<bool> asked = !SocialGiftManager::IsOwn(gift)  ? SocialGiftManager::Donate(gift)
                                   : GiftRules::IsDiscardable(gift) ? SocialGiftManager::Discard(gift)
                                                                    : SocialGiftManager::Collect(gift);
  co_await asked;
}

}  // namespace Zal
