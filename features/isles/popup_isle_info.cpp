#include "features/isles/popup_isle_info.h"

#include "commands/framework/ask.h"
#include "commands/isles/isle_messages.h"
#include "core/util/localize.h"
#include "features/isles/isle_of_trial_manager.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using enum IsleInfoPanel;

namespace {

std::string DescriptionOf(IsleInfoPanel panel, const Isle& isle) {
  switch (panel) {
    case Places:
      return Localize("IDS_ISLE_INFO_PLACES_DESC");
    case Tickets:
      return Localize("IDS_ISLE_INFO_TICKETS_DESC", {isle.Data().TicketCount});
    case Purchases:
      return Localize("IDS_ISLE_INFO_PURCHASES_DESC", {isle.CountPurchasesLeft()});
    case NextTime:
      return Localize("IDS_ISLE_INFO_NEXT_TIME_DESC");
    case Creatures:
      return Localize("IDS_ISLE_INFO_CREATURES_DESC");
    case Revivals:
      return Localize("IDS_ISLE_INFO_REVIVALS_DESC");
    default:
      return Localize("IDS_ISLE_INFO_ISLE_DESC");
  }
}

const char* TitleOf(IsleInfoPanel panel) {
  constexpr const char* TITLES[] = {
      "IDS_UNLOCK_ISLES",        "IDS_ISLE_INFO_PLACES", "IDS_ISLE_INFO_TICKETS", "IDS_ISLE_INFO_PURCHASES",
      "IDS_ISLE_INFO_NEXT_TIME", "IDS_ISLE_CREATURES",   "IDS_ISLE_INFO_REVIVALS"};
  return TITLES[static_cast<size_t>(panel)];
}

template <IsleInfoPanel PANEL>
class Explanation : public Engine::Component {
 public:
  void Describe(Fields& fields) override {
    fields("_title", _title);
    fields("_description", _description);
  }

 private:
  void OnCreated() override {
    const Isle isle = IsleOfTrialManager::Instance().Current();
    _title->SetText(Localize(TitleOf(PANEL)));
    _description->SetText(isle.IsThere() ? DescriptionOf(PANEL, isle) : "");
  }

  Ref<Text> _title, _description;
};

}  // namespace

void PopupIsleInfo::Open(IsleInfoPanel first) {
  if (!IsleOfTrialManager::Instance().Current().IsThere()) return;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(FIRST, first);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupIsleInfo::Describe(Fields& fields) {
  MultiPanelController::Describe(fields);
  fields("_storyToggle", _storyToggle);
}

void PopupIsleInfo::SetPopupParameters(const Parameters& parameters) {
  MultiPanelController::SetPopupParameters(parameters);
  const Isle isle = IsleOfTrialManager::Instance().Current();
  SetTitle(Localize(isle.Data().LocTitle));
  SetPanelsAndDisplay({TemplateOf<Explanation<Overview>>(), TemplateOf<Explanation<Places>>(),
                       TemplateOf<Explanation<Tickets>>(), TemplateOf<Explanation<Purchases>>(),
                       TemplateOf<Explanation<NextTime>>(), TemplateOf<Explanation<Creatures>>(),
                       TemplateOf<Explanation<Revivals>>()});
  ShowPanel(static_cast<int32_t>(parameters.getParam(FIRST, Overview)));
  _wantedStory = isle.Progress().IsNarrativeEnabled;
  SetLabel(*_storyToggle, Localize("IDS_ISLE_STORY"));
  _storyToggle->SetIsOnSilently(_wantedStory);
}

void PopupIsleInfo::ClosePopup() {
  const Isle isle = IsleOfTrialManager::Instance().Current();
  if (isle.IsThere() && std::exchange(_wantedStory, _storyToggle->IsOn()) != _storyToggle->IsOn()) {
    IOTUpdateNarrative_Request choice;
    choice.EventId = isle.EventId();
    choice.IsleId = isle.Guid();
    choice.IsNarrativeEnabled = _storyToggle->IsOn();
    Ask(choice).Forget();
  }
  MultiPanelController::ClosePopup();
}

}  // namespace Zal
