#include "social/alliance/screens/popup_report_guild.h"

#include "core/util/localize.h"
#include "engine/interface/layout_element.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr Key<int64_t> GUILD_ID = "OffenderGuildIdKey";
constexpr Key<std::string> ALIAS = "GuildAliasKey", DESCRIPTION = "GuildDescKey";

constexpr std::array<const char*, 3> REASONS = {"offensive", "private", "advertising"};
constexpr int32_t LONGEST = 500;  // of what he adds

}  // namespace

void PopupReportGuild::Open(const OrvexNet::GuildProfileResponse& guild) {
  auto parameters = Engine::New<Parameters>();
  parameters->addParam(GUILD_ID, guild.GuildId.value_or(0));
  parameters->addParam(ALIAS, guild.GuildAlias);
  parameters->addParam(DESCRIPTION, guild.GuildDescription);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupReportGuild::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_ownWords", _ownWords);
  fields("_reasonButtons", _reasonButtons, Engine::Count{static_cast<int>(REASONS.size())});
  fields("_closeButton", _closeButton);
}

void PopupReportGuild::ArrangeTemplate() {
  _ownWords->HasManyLines = true;
  _ownWords->CharacterLimit = LONGEST;
  _ownWords->Owner().Add<Engine::LayoutElement>().PreferredHeight = 180;
}

void PopupReportGuild::SetPopupParameters(const Parameters& parameters) {
  _id = parameters.getParam(GUILD_ID);
  _alias = parameters.getParam(ALIAS);
  _description = parameters.getParam(DESCRIPTION);
  _title->SetText(Localize("IDS_ALLIANCE_REPORT_TITLE", {_alias}));
  _message->SetText(Localize("IDS_ALLIANCE_REPORT_DESC"));
  _ownWords->SetTextSilently("");
  _ownWords->Placeholder->Owner().Get<Text>()->SetText(Localize("IDS_ADDITIONAL_INFORMATION_DESC"));
  CloseOnClick(_closeButton);
  for (size_t i = 0; i < REASONS.size(); i++) {
    SetLabel(*_reasonButtons[i], Localize("IDS_ALLIANCE_REPORT_" + Orvex::ToUpper(REASONS[i])));
    _listeners.Add(_reasonButtons[i]->Clicked, [this, i] { Start(Report(REASONS[i])); });
  }
}

Engine::Routine PopupReportGuild::Report(std::string category) {
  const InputBlock wait("Alliance being reported");
  const auto what = Engine::New<OrvexNet::ReportGuildBody>();
  what->OffenderGuildId = _id;
  what->Category = std::move(category);
  what->GuildAlias = _alias;
  what->GuildDescription = _description;
  what->AdditionalInformation = _ownWords->GetText();
  const auto answer = co_await GuildActions::Report(what);
  // Nobody can look at what isn't there any more.
  const bool isGone = answer && answer->Failure == OrvexNet::ReportGuildFailure::ErrorReporting;
  ToasterNotificationCenter::Instance().Post(isGone   ? "IDS_ALLIANCE_REPORT_GONE"
                                             : answer ? "IDS_ALLIANCE_REPORTED"
                                                      : "IDS_GENERIC_FAIL_ERROR");
  ClosePopup();
}

}  // namespace Zal
