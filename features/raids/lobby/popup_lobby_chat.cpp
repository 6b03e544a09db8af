#include "features/raids/lobby/popup_lobby_chat.h"

#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "core/util/rich_text_util.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "events/lobby_events.h"
#include "features/raids/lobby/emote_pictures.h"
#include "features/raids/lobby/lobby_controller.h"
#include "features/raids/lobby/lobby_manager.h"
#include "social/gamer_id_provider.h"
#include "ui/popups/popup_extension.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/popup_head.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr int32_t CHOICES = 9, OTHERS = 3;

constexpr float MARGIN = 44, GAP = 16, BUTTON = 84, WIDTH = 1080 - 2 * MARGIN;
constexpr float CHOICE_WIDTH = (WIDTH - 2 * GAP) / 3, STRIP = 10;
// Distances from the screen's lower edge.
constexpr float FOOT = 32, MENU = FOOT + BUTTON + 2 * GAP, TAGS = MENU + 3 * (BUTTON + GAP),
                PREVIEW = TAGS + BUTTON + GAP, HISTORY = PREVIEW + 100;

RaidLobbyChatData& Words() { return *DataManager::Instance().Data.RaidLobbyChatData.Get(); }

std::string NameOf(const LobbyPlayer& player) {
  return GamerIdProvider::GetPseudoFromGamerId(player.ProfileName);
}

std::string EmoteAt(size_t place) { return std::string(EmotePictures::EMOTE) + std::to_string(place); }

std::string Tag(const std::string& name) {
  return RichTextUtil::Colourise("@" + name, Words().TagColor) + " ";
}

}  // namespace

// --- What is said

std::string PopupLobbyChat::TextOfKey(const std::string& locId) {
  return locId.starts_with(EmotePictures::EMOTE) ? EmotePictures::Mark(locId) : Localize(locId);
}

std::string PopupLobbyChat::TextOf(const LobbyMessage& message) {
  const std::string tag = message.HasTaggedPlayer()
                              ? Tag(GamerIdProvider::GetPseudoFromGamerId(message.GetTaggedPlayerGamerId()))
                              : "";
  return tag + TextOfKey(message.LocId);
}

void PopupLobbyChat::Add(const LobbyMessage& message) {
  const std::string name =
      message.WasSentByCurrentPlayer()
          ? "<color=#8CFFA0>" + Localize("IDS_YOU") + "</color>"
          : GamerIdProvider::GetPseudoFromGamerId(message.ExtractSenderGamerInfo().GamerId);
  _chatBox->Add(EmotePictures::MarkOfBadge(message.GetSenderAccountId(), message.GetSenderIconId()) + " <b>" +
                name + ":</b> " + TextOf(message));
}

// --- Opening and closing

void PopupLobbyChat::Open(LobbyController& lobby) {
  for (const auto& message : lobby.Lobby()->LobbyChatMessages)
    CallToActionHelper::RemoveLobbyChatMessage(std::to_string(message->MessageId));
  const auto parameters = New<Parameters>();
  parameters->addParam(LOBBY_CONTROLLER_KEY, Engine::Ref(lobby));
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupLobbyChat::Describe(Fields& fields) {
  fields("_background", _background);
  fields("_title", _title);
  fields("_chatBox", _chatBox);
  fields("_sentencePreview", _sentencePreview);
  fields("_playerTags", _playerTags, Engine::Count{OTHERS});
  fields("_choices", _choices, Engine::Count{CHOICES});
  fields("_colours", _colours, Engine::Count{CHOICES});
  fields("_backButton", _backButton);
  fields("_sendButton", _sendButton);
  fields("_takeBackButton", _takeBackButton);
  fields("_closeButton", _closeButton);
}

void PopupLobbyChat::ArrangeTemplate() {
  PlaceHead(*_title, *_closeButton);
  Engine::RectOf(*_chatBox).Stretch();
  Engine::RectOf(*_chatBox).SetOffsetMin({MARGIN, HISTORY});
  Engine::RectOf(*_chatBox).SetOffsetMax({-MARGIN, -HEAD_BOTTOM - GAP});
  PlacePart(*_sentencePreview, {MARGIN, PREVIEW, WIDTH, 84});
  StyleLabel(*_sentencePreview, 36, Engine::TextAlignment::Centre);
  for (int32_t i = 0; i < OTHERS; i++)
    PlacePart(*_playerTags[static_cast<size_t>(i)],
              {MARGIN + float(i) * (CHOICE_WIDTH + GAP), TAGS, CHOICE_WIDTH, BUTTON});
  for (int32_t i = 0; i < CHOICES; i++) {
    const float left = MARGIN + float(i % 3) * (CHOICE_WIDTH + GAP),
                bottom = MENU + float(2 - i / 3) * (BUTTON + GAP);
    PlacePart(*_choices[static_cast<size_t>(i)], {left, bottom, CHOICE_WIDTH, BUTTON});
    const auto& colour = _colours[static_cast<size_t>(i)];
    PlacePart(*colour, {left + STRIP, bottom + STRIP, STRIP, BUTTON - 2 * STRIP});
    colour->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
  }
  PlacePart(*_backButton, {MARGIN, FOOT, BUTTON, BUTTON});
  PlacePart(*_sendButton, {270, FOOT, 540, BUTTON});
  PlacePart(*_takeBackButton, {1080 - MARGIN - BUTTON, FOOT, BUTTON, BUTTON});
}

void PopupLobbyChat::OnEnabled() {
  Popup::OnEnabled();
  Sibling<PopupExtension>().Tag = PopupTag::Lobby;
  _title->SetText(Localize("IDS_LOBBY_CHAT"));
  SetLabel(*_sendButton, Localize("IDS_LOBBY_CHAT_SEND"));
  SetLabel(*_takeBackButton, "<sprite=delete>");
  CloseOnClick(_closeButton);
  _listeners.Add(_backButton->Clicked, [this] { ShowMenu(0); });
  _listeners.Add(_sendButton->Clicked, this, &PopupLobbyChat::SendMessage);
  _listeners.Add(_takeBackButton->Clicked, this, &PopupLobbyChat::TakeBack);
  for (size_t i = 0; i < _choices.size(); i++)
    _listeners.Add(_choices[i]->Clicked, [this, i] { Choose(static_cast<int32_t>(i) + 1); });
  for (size_t i = 0; i < _playerTags.size(); i++)
    _listeners.Add(_playerTags[i]->Clicked, [this, i] { TogglePlayer(i); });
  // Emotes can stand wherever something is said.
  for (const auto& text : Owner().GetAllBelow<Text>(Engine::Search::All))
    if (!text->Owner().Get<EmotePictures>()) text->Owner().Add<EmotePictures>();
  ShowMenu(0);
}

void PopupLobbyChat::SetPopupParameters(const Parameters& parameters) {
  _lobby = parameters.getParam(LOBBY_CONTROLLER_KEY);
  if (!_lobby) return LogWrapper::LogError("Couldnt find Lobby Data");
  for (const auto& message : _lobby->Lobby()->LobbyChatMessages) Add(*message);
  _listeners.Add(EventDelegate::LobbyPopupChatMessageReceivedEvent,
                 [this](const Ptr<LobbyMessage>& message) { Add(*message); });
  _listeners.Add(EventDelegate::LobbyPlayerChangedEvent,
                 [this](const LobbyData::Players&) { ShowPlayers(); });
  ShowPlayers();
}

// --- Sending

void PopupLobbyChat::SendMessage() {
  if (!_lobby || _chosen.empty()) return;
  if (IsInCooldown()) {
    return ToasterNotificationCenter::Instance().PostLocalizedText(
        Localize("IDS_LOBBYCHAT_SEND_COOLDOWN_ERROR", {Words().CooldownInSecondsBetweenMessages}));
  }
  const auto me = _lobby->Lobby()->GetPlayer(RunningGame::Current().AccountId());
  if (!me) return;
  LobbyManager::NewMessage message{.LocId = _chosen,
                                   .Destination = LobbyData::MessageDestination::Chat,
                                   .SenderId = me->AccountId,
                                   .Sender = {me->ProfileName, me->PlayerGamerIcon}};
  if (_tagged) {
    message.TaggedPlayerId = _tagged->AccountId;
    message.TaggedPlayerGamerId = _tagged->ProfileName;
  }
  LobbyManager::Instance().AddMessage(_lobby->Lobby()->LobbyLoopUUID, message);
  _lobby->AskForUpdate();
  if (_menu == MAINMENU_INDEX_FOR_EMOTES) EmotePictures::Play(*this, _chosen);
  // Emotes are free.
  if (_menu != MAINMENU_INDEX_FOR_EMOTES) _lobby->LastSentMessageTime = GetWorld().Clock.UnscaledTime();
  ShowMenu(0);
}

bool PopupLobbyChat::IsInCooldown() const {
  const double sinceLast = GetWorld().Clock.UnscaledTime() - _lobby->LastSentMessageTime;
  return _menu != MAINMENU_INDEX_FOR_EMOTES && sinceLast < Words().CooldownInSecondsBetweenMessages;
}

// --- Composing

void PopupLobbyChat::ShowMenu(int32_t menu) {
  _menu = menu;
  _chosen.clear();
  if (menu == 0) _tagged = nullptr;
  _backButton->Owner().SetActive(menu != 0);
  for (int32_t i = 0; i < CHOICES; i++) {
    const std::string label = LabelOf(i + 1);
    Button& button = *_choices[static_cast<size_t>(i)];
    button.Owner().SetActive(!label.empty());
    if (!label.empty()) SetLabel(button, label);
    ShowColour(i + 1, !label.empty());
  }
  ShowPreview();
}

// Each menu of sentences has one of its own, also on the way there.
void PopupLobbyChat::ShowColour(int32_t choice, bool isShown) {
  const int32_t menu = _menu == 0 ? choice : _menu;
  const auto colour =
      isShown && menu < MAINMENU_INDEX_FOR_EMOTES ? Words().GetButtonColorSprite(menu) : std::nullopt;
  PreviewImageLoader& strip = *_colours[static_cast<size_t>(choice - 1)];
  strip.Owner().SetActive(colour.has_value());
  if (colour) strip.LoadImageFromBundle(*colour);
}

// Choices count from 1, as the records do.
std::string PopupLobbyChat::LabelOf(int32_t choice) const {
  const auto place = static_cast<size_t>(choice - 1);
  if (_menu == 0)
    return choice <= MAINMENU_INDEX_FOR_EMOTES ? Localize(Words().GetMainMenuButtonTitle(choice)) : "";
  if (_menu == MAINMENU_INDEX_FOR_EMOTES)
    return place < EmotePictures::Count() ? EmotePictures::Mark(EmoteAt(place)) : "";
  const auto sentences = Words().GetSubMenuButtonsListFromIndex(_menu);
  return place < sentences.size() ? Localize(sentences[place].ButtonTitle) : "";
}

void PopupLobbyChat::Choose(int32_t choice) {
  if (_menu == 0) return ShowMenu(choice);
  const auto place = static_cast<size_t>(choice - 1);
  _chosen = _menu == MAINMENU_INDEX_FOR_EMOTES
                ? EmoteAt(place)
                : Words().GetSubMenuButtonsListFromIndex(_menu).at(place).ButtonSentence;
  _wasTaggedLast = false;
  if (_menu == MAINMENU_INDEX_FOR_EMOTES) EmotePictures::Play(*this, _chosen);
  ShowPreview();
}

void PopupLobbyChat::ShowPlayers() {
  _others = _lobby->Lobby()->LobbyPlayers;
  std::erase_if(_others,
                [](const auto& player) { return player->AccountId == RunningGame::Current().AccountId(); });
  for (size_t i = 0; i < _playerTags.size(); i++) {
    _playerTags[i]->Owner().SetActive(i < _others.size());
    if (i < _others.size()) SetLabel(*_playerTags[i], "@" + NameOf(*_others[i]));
  }
  // Each of the server's answers tells of everybody anew.
  if (_tagged) _tagged = _lobby->Lobby()->GetPlayer(_tagged->AccountId);
  ShowPreview();
}

// A second tap takes the name away again.
void PopupLobbyChat::TogglePlayer(size_t place) {
  const Ptr<LobbyPlayer>& player = _others.at(place);
  _tagged = _tagged == player ? nullptr : player;
  _wasTaggedLast = true;
  ShowPreview();
}

// What he has chosen last; then the rest.
void PopupLobbyChat::TakeBack() {
  if (_tagged && (_wasTaggedLast || _chosen.empty())) {
    _tagged = nullptr;
  } else {
    _chosen.clear();
  }
  _wasTaggedLast = false;
  ShowPreview();
}

void PopupLobbyChat::ShowPreview() {
  const std::string text = !_chosen.empty() ? TextOfKey(_chosen)
                           : _menu > 0 && _menu < MAINMENU_INDEX_FOR_EMOTES
                               ? Localize(Words().GetSubMenuDefaultPreviewText(_menu))
                               : Localize("IDS_LOBBY_CHAT_CHOOSE");
  _sentencePreview->SetText((_tagged ? Tag(NameOf(*_tagged)) : "") +
                            RichTextUtil::Colourise(text, Words().TextPreviewColor));
  _sendButton->SetInteractable(!_chosen.empty());
  _takeBackButton->SetInteractable(_tagged || !_chosen.empty());
}

}  // namespace Zal
