#include "social/alliance/screens/popup_create_guild.h"

#include <algorithm>

#include "commands/framework/ask.h"
#include "commands/framework/command_results.h"
#include "commands/social/social_resource_messages.h"
#include "content/audio/audio_manager.h"
#include "core/country/country_code_manager.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "creatures/growth/up_sale.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/localization_data.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/social/social_resource_data.h"
#include "engine/interface/layout_element.h"
#include "engine/scene/world.h"
#include "events/shell_events.h"
#include "social/alliance/guild_name.h"
#include "social/alliance/screens/guild_celebration.h"
#include "social/alliance/screens/popup_guild_celebration.h"
#include "social/alliance/screens/popup_guild_icon.h"
#include "social/alliance/screens/typed_texts.h"
#include "social/owned_rights.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using OrvexNet::GuildTexts;
using State = OrvexNet::GetGuildChangeStateResponse::State;

namespace {

constexpr Key<int32_t> MODE = "Mode";
constexpr Key<bool> DESCRIPTION_NEEDS_EDIT = "DescriptionNeedsEdit";

Ptr<SocialResourceData> RightToFound() {
  for (const auto& [_, resource] : GetTable<SocialResourceData>())
    if (resource->ResourceId == SocialResource::FOUND_ALLIANCE) return resource;
  return nullptr;
}

std::vector<std::string> CountryNames() {
  std::vector<std::string> names;
  if (const auto table = GetConfiguration<CountryCode>())
    for (const CountryEntry& country : table->Countries) names.push_back(Localize(country.LocId));
  return names;
}

void OfferWhatIsMissing(const SocialResourceData& right) {
  const auto currency = DataManager::Instance().GetResource<ResourceTypeData>(right.ResourceTypeId);
  if (currency)
    UpSale::Offer(currency, right.Cost - RunningGame::Current().ResourceAmount(right.ResourceTypeId),
                  {TrackingContextType::Social, TrackingSubContextType::GuildCreation,
                   PopupCreateGuild::POPUP_ID, "social"});
}

int32_t PlaceOfCountry(const std::string& code) {
  const auto table = GetConfiguration<CountryCode>();
  for (size_t i = 0; table && i < table->Countries.size(); i++)
    if (table->Countries[i].Iso31661 == code) return static_cast<int32_t>(i);
  return 0;
}

// Where he is now.
int32_t PlaceOfOwnCountry() {
  const auto table = GetConfiguration<CountryCode>();
  if (!table || !CountryCodeManager::IsValid()) return 0;
  const std::string own = "IDS_COUNTRY_" + CountryCodeManager::Instance().CountryCode();
  const auto place = std::ranges::find(table->Countries, own, &CountryEntry::LocId);
  return place == table->Countries.end() ? 0 : int32_t(place - table->Countries.begin());
}

}  // namespace

void PopupCreateGuild::OpenToCreate() { PopupManager::Instance().Show(POPUP_ID, Engine::New<Parameters>()); }

void PopupCreateGuild::OpenToEdit() {
  auto parameters = Engine::New<Parameters>();
  parameters->addParam(MODE, 1);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

// One that was refused after the leader had gone.
void PopupCreateGuild::OpenToMendDescription() {
  auto parameters = Engine::New<Parameters>();
  parameters->addParam(MODE, 1);
  parameters->addParam(DESCRIPTION_NEEDS_EDIT, true);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupCreateGuild::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_icon", _icon);
  fields("_iconButton", _iconButton);
  fields("_aliasInput", _aliasInput);
  fields("_aliasMessage", _aliasMessage);
  fields("_descriptionInput", _descriptionInput);
  fields("_descriptionMessage", _descriptionMessage);
  fields("_countryMenu", _countryMenu);
  fields("_typeMenu", _typeMenu);
  fields("_typeMessage", _typeMessage);
  fields("_createButton", _createButton);
  fields("_disbandButton", _disbandButton);
  fields("_closeButton", _closeButton);
}

void PopupCreateGuild::ArrangeTemplate() {
  _icon->Owner().Add<Engine::LayoutElement>().Prefer({180, 180});
  _descriptionInput->HasManyLines = true;
  _descriptionInput->Owner().Add<Engine::LayoutElement>().PreferredHeight = 190;
}

void PopupCreateGuild::SetPopupParameters(const Parameters& parameters) {
  _isEdit = parameters.getParam(MODE) == 1;
  const GuildProvider& guild = GuildProvider::Instance();
  const bool canEdit = guild.Profile() && guild.HasPermission(GuildPermission::EditGuildSettings);
  if (_isEdit ? !canEdit : guild.HasGuild()) return ClosePopup();

  CloseOnClick(_closeButton);
  _listeners.Add(_iconButton->Clicked, this, &PopupCreateGuild::ChooseIcon);
  _listeners.Add(_aliasInput->Changed, [this](const std::string&) { OnAliasTyped(); });
  _listeners.Add(_descriptionInput->Changed, this, &PopupCreateGuild::OnDescriptionTyped);
  _listeners.Add(_countryMenu->Changed, [this](int32_t) { ShowSubmit(); });
  _listeners.Add(_typeMenu->Changed, [this](int32_t) { ShowType(), ShowSubmit(); });
  _listeners.Add(_createButton->Clicked, this, &PopupCreateGuild::Submit);
  _listeners.Add(_disbandButton->Clicked, [this] { AskWhetherToDisband(false); });
  _listeners.Add(EventDelegate::GuildInformationChanged, [this] {
    if (_isEdit && !GuildProvider::Instance().HasGuild()) ClosePopup();  // he was removed, or it has ended
  });
  _title->SetText(Localize(_isEdit ? "IDS_ALLIANCE_SETTINGS" : "IDS_CREATE_ALLIANCE"));
  SetLabel(*_iconButton, Localize("IDS_ALLIANCE_EMBLEM"));
  SetLabel(*_disbandButton, Localize("IDS_DISBAND_ALLIANCE_TITLE"));
  _disbandButton->Owner().SetActive(_isEdit && guild.HasPermission(GuildPermission::DeleteGuild));
  const auto hint = [](Engine::InputField& input, const char* key) {
    input.Placeholder->Owner().Get<Text>()->SetText(Localize(key));
  };
  hint(*_aliasInput, "IDS_ALLIANCE_NAME_HINT");
  hint(*_descriptionInput, "IDS_ALLIANCE_DESC_HINT");
  // Children who lead one write nothing for others.
  for (const auto& input : {_aliasInput, _descriptionInput})
    input->SetInteractable(!RunningGame::Current().IsChild());
  _countryMenu->SetOptions(CountryNames());
  _typeMenu->SetOptions({Localize("IDS_ALLIANCE_OPEN_TO_ALL"), Localize("IDS_ALLIANCE_REQUEST_TO_JOIN")});
  Fill();
  if (parameters.getParam(DESCRIPTION_NEEDS_EDIT))
    _descriptionMessage->SetText(Localize("IDS_ERROR_ALLIANCE_DESC_SENT_DENIED"));
  if (!_isEdit) Start(AskForPrice());
}

// What he has begun to found is there again when he comes back.
void PopupCreateGuild::OnDisabled() {
  if (!_isEdit && !GuildProvider::Instance().HasGuild())
    GuildForm{_aliasInput->GetText(), _descriptionInput->GetText(), _iconId, _countryMenu->Value()}.Save();
}

void PopupCreateGuild::Fill() {
  if (_isEdit) {
    const OrvexNet::GuildProfileResponse& guild = *GuildProvider::Instance().Profile();
    _aliasInput->SetTextSilently(guild.GuildAlias);
    _descriptionInput->SetTextSilently(guild.GuildDescription);
    _countryMenu->SetValueSilently(PlaceOfCountry(guild.LocationCode));
    _typeMenu->SetValueSilently(static_cast<int32_t>(guild.Type));
    SetIcon(guild.GuildIconId);
  } else {
    const GuildForm form = GuildForm::Load();
    _aliasInput->SetTextSilently(form.Alias);
    _descriptionInput->SetTextSilently(form.Description);
    _countryMenu->SetValueSilently(form.Country < 0 ? PlaceOfOwnCountry() : form.Country);
    _typeMenu->SetValueSilently(0);
    SetIcon(form.IconId != 0 ? form.IconId : GuildIconInfo::MakeRandom(GetWorld().Random).ToIconId());
  }
  _aliasMessage->SetText("");
  _descriptionMessage->SetText("");
  ShowRefusedTexts();
  ShowType();
  ShowSubmit();
}

// Why the leader finds himself here when the game begins.
void PopupCreateGuild::ShowRefusedTexts() {
  using Status = OrvexNet::AliasInformation::Status;
  const Status status = GuildProvider::Instance().AliasState();
  if (!_isEdit || status == Status::Validated || status == Status::Pending) return;
  _aliasMessage->SetText(Localize(status == Status::Duplicate      ? "IDS_ERROR_ALLIANCE_TITLE_EXISTS"
                                  : _aliasInput->GetText().empty() ? "IDS_ERROR_ALLIANCE_TITLE_DENIED_CSIFT"
                                                                   : "IDS_ERROR_ALLIANCE_TITLE_SENT_DENIED"));
}

// --- Typing

void PopupCreateGuild::OnAliasTyped() {
  const auto fault = MendAlias(*_aliasInput);
  const std::string& alias = _aliasInput->GetText();
  _aliasMessage->SetText(fault ? ExplainFault(*fault, alias, GuildTexts::LONGEST_ALIAS)
                         : GuildProvider::IsFallbackAlias(alias) ? Localize("IDS_ERROR_CANT_USE_ALLIANCE")
                                                                 : "");
  ShowSubmit();
}

void PopupCreateGuild::OnDescriptionTyped(const std::string& text) {
  const auto fault = GuildTexts::FaultOfDescription(text);
  const std::string mended = Orvex::Utf16Prefix(GuildTexts::KeepAllowedInDescription(text),
                                                int32_t(GuildTexts::LONGEST_DESCRIPTION));
  if (mended != text) _descriptionInput->SetTextSilently(mended);
  _descriptionMessage->SetText(fault ? ExplainFault(*fault, text, GuildTexts::LONGEST_DESCRIPTION) : "");
  ShowSubmit();
}

GuildActions::Settings PopupCreateGuild::Settings() const {
  return {_aliasInput->GetText(), _descriptionInput->GetText(), _iconId,
          CountryCodeManager::GetCountryCodeAtIndex(_countryMenu->Value()),
          _typeMenu->Value() == 1 ? GuildType::Closed : GuildType::Open};
}

void PopupCreateGuild::ShowType() {
  const bool isOpen = Settings().Type == GuildType::Open;
  const GuildProfile& guild = GuildProvider::Instance().Profile();
  const bool opens = isOpen && _isEdit && guild && guild->Type == GuildType::Closed;
  _typeMessage->SetText(Localize(opens    ? "IDS_ALLIANCE_OPEN_TO_ALL_DESC_REQUESTS_ACCEPTED"
                                 : isOpen ? "IDS_ALLIANCE_OPEN_TO_ALL_DESC"
                                          : "IDS_ALLIANCE_REQUEST_TO_JOIN_DESC"));
}

// Somebody has to look at the texts, which takes some seconds.
void PopupCreateGuild::ShowWaiting() {
  _typeMessage->SetText(Localize("IDS_ALLIANCE_BEING_CHECKED"));
  _createButton->SetInteractable(false);
}

bool PopupCreateGuild::HasChanges() const {
  const GuildProfile& guild = GuildProvider::Instance().Profile();
  const GuildActions::Settings wanted = Settings();
  return !_isEdit || !guild || guild->GuildAlias != wanted.Alias ||
         guild->GuildDescription != wanted.Description || guild->GuildIconId != wanted.IconId ||
         guild->LocationCode != wanted.Country || guild->Type != wanted.Type;
}

void PopupCreateGuild::ShowSubmit() {
  const std::string& alias = _aliasInput->GetText();
  const bool isValid = !GuildTexts::FaultOfAlias(alias) && !GuildProvider::IsFallbackAlias(alias) &&
                       !GuildTexts::FaultOfDescription(_descriptionInput->GetText());
  _createButton->SetInteractable(isValid && HasChanges());
  const auto right = RightToFound();
  const std::string price = right && !_ownsRight ? "  <sprite=2> " + TextOfNumber(right->Cost) : "";
  SetLabel(*_createButton, _isEdit ? Localize("IDS_SAVE") : Localize("IDS_FOUND_ALLIANCE") + price);
}

void PopupCreateGuild::SetIcon(int64_t iconId) {
  _iconId = iconId;
  _icon->Show(iconId);
}

void PopupCreateGuild::ChooseIcon() {
  PopupGuildIcon::Open(_iconId, {this, [this](int64_t chosen) { SetIcon(chosen), ShowSubmit(); }});
}

void PopupCreateGuild::Refuse(Text& message, const char* why) {
  message.SetText(Localize(why));
  AudioManager::Instance().PlayUnavailableChoiceSound();
}

// --- Founding

void PopupCreateGuild::Submit() {
  const GuildProvider& guild = GuildProvider::Instance();
  if (!_isEdit) return void(Start(Create()));
  const bool isRenamed = guild.Alias() != _aliasInput->GetText();
  if (!isRenamed || !guild.Profile()->Alias) return void(Start(Save()));
  const int32_t used = GuildProvider::MAX_ALIAS_UPDATES - guild.Profile()->Alias->UpdatesRemaining;
  PopupConfirmation::Ask(
      {.Title = "loc:IDS_CHANGE_ALLIANCE_TITLE",
       .Message = Localize("IDS_CHANGE_ALLIANCE_DESC", {std::max(used, 0), GuildProvider::MAX_ALIAS_UPDATES}),
       .Confirm = {this, [this] { Start(Save()); }}});
}

Engine::Routine PopupCreateGuild::AskForPrice() {
  const std::optional<bool> owned = co_await OwnsRight(SocialResource::FOUND_ALLIANCE);
  _ownsRight |= owned.value_or(false);
  ShowSubmit();
}

Engine::Task<bool> PopupCreateGuild::Pay() const {
  if (_ownsRight) co_return true;
  AcquireSocialResource_Request right;
  right.ResourceId = SocialResource::FOUND_ALLIANCE;
  const auto answer = co_await Ask(right);
  co_return HasSucceeded(answer);
}

Engine::Routine PopupCreateGuild::Create() {
  const InputBlock wait("Alliance being founded");
  // The answer to the last one may have been lost.
  if (!co_await GuildProvider::Look(EventDelegate::GuildStatus::Created))
    co_return Refuse(*_aliasMessage, "IDS_ERROR_ALLIANCE_CREATE_DISCONNECTED");
  if (GuildProvider::Instance().HasGuild()) co_return ClosePopup();
  const auto right = RightToFound();
  if (co_await GuildProvider::GetProfile(_aliasInput->GetText()))
    co_return Refuse(*_aliasMessage, "IDS_ERROR_ALLIANCE_TITLE_EXISTS");
  const std::optional<bool> owned = co_await OwnsRight(SocialResource::FOUND_ALLIANCE);
  if (!owned) co_return Refuse(*_aliasMessage, "IDS_ERROR_ALLIANCE_CREATE_DISCONNECTED");
  _ownsRight = *owned;
  if (!_ownsRight && right && !right->CanBuy()) co_return OfferWhatIsMissing(*right);
  if (!co_await Pay()) co_return EventDelegate::TellFailure();
  _ownsRight = true;

  ShowWaiting();
  GuildCelebration::Instance().AwaitDescription();
  const GuildActions::Founding founding = co_await GuildActions::Found(Settings());
  ShowType();
  ShowSubmit();
  if (!founding.Answer) co_return Refuse(*_aliasMessage, "IDS_ERROR_ALLIANCE_CREATE_DISCONNECTED");
  if (founding.Answer->Failure) {
    constexpr const char* ERRORS[] = {"IDS_ERROR_ALLIANCE_TITLE_EXISTS",
                                      "IDS_ERROR_ALLIANCE_TITLE_DENIED_CSIFT",
                                      "IDS_ERROR_ALLIANCE_DESC_DENIED_CSIFT", "IDS_ERROR_ALREADY_IN_GUILD",
                                      "IDS_ERROR_COUNTRY_NOT_SUPPORTED"};
    co_return Refuse(*_aliasMessage, ERRORS[size_t(*founding.Answer->Failure)]);
  }
  ConsumeSocialResource_Request used;
  used.ResourceId = SocialResource::FOUND_ALLIANCE;
  Ask(used).Forget();
  GuildForm().Save();
  // A refused name can be mended at once.
  _isEdit = true;
  if (!ShowDecision(founding.State)) co_return ShowSubmit();
  ClosePopup();
  const bool isPending = !founding.State || founding.State->Alias == State::PendingValidation;
  if (!isPending) co_return PopupGuildCelebration::Open();
  PopupInfo::Tell(GuildName(GuildProvider::Instance().Alias()), Localize("IDS_ALLIANCE_PENDING"));
}

// --- Changing it

Engine::Routine PopupCreateGuild::Save() {
  const InputBlock wait("Alliance being changed");
  ShowWaiting();
  if (_descriptionInput->GetText() != GuildProvider::Instance().Profile()->GuildDescription)
    GuildCelebration::Instance().AwaitDescription();
  const GuildActions::Edit edit = co_await GuildActions::Change(Settings());
  ShowType();
  ShowSubmit();
  if (!edit.Answer) co_return Refuse(*_aliasMessage, "IDS_ERROR_ALLIANCE_CREATE_DISCONNECTED");
  if (edit.Answer->Failure) {
    constexpr const char* ERRORS[] = {"IDS_ERROR_ALLIANCE_TITLE_NO_UPDATE_REMAINING",
                                      "IDS_ALLIANCE_ERROR_CHANGE_ROLE_UNAUTHORIZED",
                                      "IDS_ERROR_ALLIANCE_TITLE_PENDING",
                                      "IDS_ERROR_ALLIANCE_TITLE_EXISTS",
                                      "IDS_ERROR_ALLIANCE_TITLE_DENIED_CSIFT",
                                      "IDS_ERROR_ALLIANCE_DESC_DENIED_CSIFT",
                                      "IDS_ERROR_COUNTRY_NOT_SUPPORTED",
                                      "IDS_ERROR_ALLIANCE_TITLE_NO_UPDATE_REMAINING"};
    co_return Refuse(*_aliasMessage, ERRORS[size_t(*edit.Answer->Failure)]);
  }
  if (ShowDecision(edit.State)) ClosePopup();
}

bool PopupCreateGuild::ShowDecision(const GuildActions::Changes& changes) {
  if (!changes) return true;
  if (changes->Alias != State::PendingValidation) GuildCelebration::Instance().ForgetNews();
  if (changes->Description != State::PendingValidation) GuildCelebration::Instance().ForgetDescription();
  const bool isNameRefused = changes->Alias == State::Refused;
  const bool isDescriptionRefused = changes->Description == State::Refused;
  if (isNameRefused) Refuse(*_aliasMessage, "IDS_ERROR_ALLIANCE_TITLE_DENIED_CSIFT");
  if (isDescriptionRefused) Refuse(*_descriptionMessage, "IDS_ERROR_ALLIANCE_DESC_DENIED_CSIFT");
  return !isNameRefused && !isDescriptionRefused;
}

// --- Ending it

void PopupCreateGuild::AskWhetherToDisband(bool isSecondTime) {
  const auto goOn = [this, isSecondTime] {
    if (isSecondTime) {
      Start(Disband());
    } else {
      AskWhetherToDisband(true);
    }
  };
  PopupConfirmation::Ask({.Title = "loc:IDS_DISBAND_ALLIANCE_TITLE",
                          .Message = isSecondTime ? Localize("IDS_DISBAND_ALLIANCE_DESC_2")
                                                  : Localize("IDS_DISBAND_ALLIANCE_DESC",
                                                             {GuildName(GuildProvider::Instance().Alias())}),
                          .Confirm = {this, goOn}});
}

Engine::Routine PopupCreateGuild::Disband() {
  const InputBlock wait("Alliance being disbanded");
  const auto answer = co_await GuildActions::Disband();
  if (!answer || answer->Failure)
    ToasterNotificationCenter::Instance().Post(answer ? "IDS_ALLIANCE_ERROR_CHANGE_ROLE_UNAUTHORIZED"
                                                      : "IDS_GENERIC_FAIL_ERROR");
  ClosePopup();
}

}  // namespace Zal
