#include "social/chat/popup_chat_member.h"

#include "core/util/localize.h"
#include "engine/interface/layout_element.h"
#include "events/friend_events.h"
#include "social/alliance/guild_tracking.h"
#include "social/chat/chat_controller.h"
#include "social/chat/chat_texts.h"
#include "social/chat/mute.h"
#include "social/friends/befriend.h"
#include "social/known_names.h"
#include "social/profiles/open_profile.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;

namespace {

constexpr std::array<const char*, 4> REASONS = {"IDS_CHAT_REPORT_INSULT", "IDS_CHAT_REPORT_THREAT",
                                                "IDS_CHAT_REPORT_SEXUAL", "IDS_CHAT_REPORT_SPAM"};
constexpr float MESSAGE_WIDTH = 800;

}  // namespace

void PopupChatMember::Open(const OrvexNet::ChatMessage& message) {
  const auto parameters = New<Parameters>();
  parameters->addParam(MESSAGE_KEY, New<OrvexNet::ChatMessage>(message));
  EventDelegate::OnOpenTooltipActions(message.Account, EventDelegate::TooltipContext::Guild);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupChatMember::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_profileButton", _profileButton);
  fields("_friendButton", _friendButton);
  fields("_muteButton", _muteButton);
  fields("_reportButton", _reportButton);
  fields("_ownWords", _ownWords);
  fields("_reasons", _reasons, Engine::Count{int32_t(REASONS.size())});
  fields("_closeButton", _closeButton);
}

void PopupChatMember::ArrangeTemplate() {
  constexpr int32_t LONGEST = 500;
  _ownWords->HasManyLines = true;
  _ownWords->CharacterLimit = LONGEST;
  _ownWords->Owner().Add<Engine::LayoutElement>().PreferredHeight = 180;
}

void PopupChatMember::SetPopupParameters(const Parameters& parameters) {
  _said = parameters.getParam(MESSAGE_KEY);
  const int64_t account = _said->Account;
  const bool isMuted = ChatController::Instance().IsPlayerMuted(account);
  _title->SetText(KnownNames::Instance().Of(account));
  _message->HasTags = false;
  _message->SetText(isMuted ? "" : BreakWideWords(_said->Text, *_message, MESSAGE_WIDTH));
  SetLabel(*_profileButton, Localize("IDS_PLAYER_VIEW_PROFILE"));
  SetLabel(*_friendButton, Localize("IDS_CHAT_ADD_FRIEND"));
  SetLabel(*_muteButton, Localize(isMuted ? "IDS_CHAT_UNMUTE" : "IDS_CHAT_MUTE"));
  SetLabel(*_reportButton, Localize("IDS_CHAT_REPORT"));
  _reportButton->Owner().SetActive(!isMuted);  // what he says can't be seen
  _friendButton->Owner().SetActive(FriendProvider::Instance().MayAsk(account));
  _ownWords->SetTextSilently("");
  _ownWords->Placeholder->Owner().Get<Text>()->SetText(Localize("IDS_ADDITIONAL_INFORMATION_DESC"));
  _ownWords->Owner().SetActive(false);
  for (size_t i = 0; i < REASONS.size(); i++) {
    SetLabel(*_reasons[i], Localize(REASONS[i]));
    _reasons[i]->Owner().SetActive(false);
    _listeners.Add(_reasons[i]->Clicked, [this, i] { Start(Report(Localize(REASONS[i]))); });
  }
  CloseOnClick(_closeButton);
  CloseOnClick(_profileButton, [account] { OpenProfile(account, ProfileContext::Guild); });
  CloseOnClick(_friendButton, [account] { AskToBeFriends(account, FriendSource::Guild).Forget(); });
  CloseOnClick(_muteButton, [account] { MuteOrUnmute(account, KnownNames::Instance().Of(account)); });
  _listeners.Add(_reportButton->Clicked, this, &PopupChatMember::ShowReasons);
  for (const auto& button : {_profileButton, _friendButton, _muteButton, _reportButton})
    _listeners.Add(button->Clicked, &EventDelegate::OnCloseTooltipActions);
}

void PopupChatMember::OnDisabled() { EventDelegate::FireCloseTooltipEvent(); }

void PopupChatMember::ShowReasons() {
  _message->SetText(Localize("IDS_CHAT_REPORT_WHY"));
  for (const Ref<Button>& other : {_profileButton, _friendButton, _muteButton, _reportButton})
    other->Owner().SetActive(false);
  _ownWords->Owner().SetActive(true);
  for (const Ref<Button>& reason : _reasons) reason->Owner().SetActive(true);
}

Engine::Routine PopupChatMember::Report(std::string reason) {
  const bool isReported = co_await ChatController::Instance().Report(*_said, reason, _ownWords->GetText());
  if (isReported) TrackGuildAction("report_guild_member", {.Account = _said->Account});
  ToasterNotificationCenter::Instance().Post(isReported ? "IDS_CHAT_REPORTED" : "IDS_GENERIC_FAIL_ERROR");
  ClosePopup();
}

}  // namespace Zal
