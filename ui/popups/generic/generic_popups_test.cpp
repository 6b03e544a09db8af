/*
 * Tests popups by what a player sees and does. A test typically fills parameters, shows a popup,
 * taps its buttons or goes back, and then checks the texts, whether a popup is still open, and a
 * log to which callbacks append their names. Parameters and log belong to the fixture, so later
 * steps of a test build on earlier ones and the expected log grows. The queue of notifications is
 * tested by letting time pass in steps.
 */
#include "base/localisation/localization_manager.h"
#include "core/prefs/local_data_manager.h"
#include "engine/device/device.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/toggle.h"
#include "events/shell_events.h"
#include "ui/popups/generic/notices.h"
#include "ui/popups/generic/popup_basic.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/generic/popup_deeplink.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/generic/popup_leave_conversion.h"
#include "ui/popups/generic/popup_ok.h"
#include "ui/popups/generic/popup_ok_cancel.h"
#include "ui/popups/generic/popup_permissions.h"
#include "ui/popups/generic/popup_raid_warning.h"
#include "ui/popups/generic/popup_tutorial.h"
#include "ui/popups/generic/popup_yes_no.h"
#include "ui/popups/generic/purchase_cover.h"
#include "ui/popups/generic/store_popups.h"
#include "ui/popups/generic/top_notifications.h"
#include "ui/popups/popup_fixture.h"
#include "ui/shell/input_block.h"

namespace Zal {
namespace {

class GenericPopupsTest : public PopupFixture {
 protected:
  // Only these three keys have a text. Any other key that is looked up comes out in square
  // brackets, which a test below relies on.
  GenericPopupsTest() {
    _world.AddObject("Texts").Add<Orvex::LocalizationManager>().Load(
        R"({"IDS_YES": "Aye", "IDS_NO": "Nay", "IDS_GIFT": "A gift for you"})");
  }
  // An action that leaves its name in the log.
  Callback<> Logs(const std::string& name) {
    // The space after each name keeps the calls apart, so that the log shows their number and
    // order, as in "ok closed ".
    return Always([this, name] { _log += name + " "; });
  }

  // Kept between the popups of one test: what was added for one is still there at the next Show,
  // unless it is added anew.
  Engine::Ptr<Parameters> _parameters = Engine::New<Parameters>();
  std::string _log;
};

TEST_F(GenericPopupsTest, InfoShowsItsTextsUntilItIsClosed) {
  _parameters->addParam(PopupInfo::TITLE_KEY, "A gift for you");
  _parameters->addParam(PopupInfo::MESSAGE_KEY, "Your friends found a chest and left it here.");
  _parameters->addParam(PopupInfo::CLOSE_BUTTON_KEY, Logs("closed"));
  _popups.Show(PopupInfo::POPUP_ID, _parameters);
  EXPECT_EQ(TextOf("_title"), "A gift for you");
  Tap("_closeButton");
  EXPECT_EQ(_log, "closed ");
  EXPECT_FALSE(_popups.IsPopupOpen());

  _popups.Show(PopupInfo::POPUP_ID, _parameters);
  Engine::PressBackButton();
  EXPECT_FALSE(_popups.IsPopupOpen());
  // Title, message and close callback are still those from above; only the action for the back
  // button is new. It writes to the log and closes nothing.
  _parameters->addParam(PopupInfo::ESCAPE_ACTION_KEY, Logs("back"));
  _popups.Show(PopupInfo::POPUP_ID, _parameters);
  Engine::PressBackButton();
  EXPECT_EQ(_log, "closed back ");
  EXPECT_TRUE(_popups.IsPopupOpen()) << "the action decides";
}

TEST_F(GenericPopupsTest, BasicLeavesItToItsActionWhatComesNext) {
  // Input is blocked before the popup opens, and the button has to work all the same. PopupBasic
  // clears such blocks in its OnFrame.
  const InputBlock block("Test");
  PopupBasic::Open({"No connection", "The server can't be reached."}, "Reconnect",
                   Always([this](PopupBasic& popup) {
                     _log += "pressed ";
                     popup.SetSpinningWheelActive(true);
                   }));
  EXPECT_EQ(TextOf("_body"), "The server can't be reached.");
  // Going back neither closes the popup nor counts as a press: after this and the tap, the log
  // holds a single "pressed ".
  Engine::PressBackButton();
  Tap("_button");
  EXPECT_EQ(_log, "pressed ");
  ASSERT_TRUE(_popups.IsPopupOpen());
  const auto popup = _popups.GetLastPopupOpened()->Get<PopupBasic>();
  // Open was called without its last argument, so the button is disabled by the click, before the
  // action runs.
  EXPECT_FALSE(popup->Owner().GetBelow<Engine::Button>()->IsInteractable());
  popup->ClosePopup();
  EXPECT_FALSE(_popups.IsPopupOpen());
}

TEST_F(GenericPopupsTest, OkLooksItsTextsUpUnlessToldOtherwise) {
  _parameters->addParam(PopupOk::TitleId, "IDS_GIFT");
  _parameters->addParam(PopupOk::OkCallbackId, Logs("ok"));
  _parameters->addParam(PopupExtension::PopupTagId, PopupTag::Lobby);
  // The function passed to Show receives the object of the popup, which is how the test gets to
  // listen to OnClose. The log then proves the order: the callback of the button runs before the
  // popup reports that it has closed.
  _popups.Show(PopupOk::POPUP_ID, _parameters,
               [this](Engine::SceneObject& popup) { popup.Get<PopupOk>()->OnClose.Add(Logs("closed")); });
  EXPECT_EQ(TextOf("_title"), "A gift for you");
  EXPECT_TRUE(_popups.IsAnyPopupOpen(PopupTag::Lobby));
  Tap("_okButton");
  EXPECT_EQ(_log, "ok closed ");

  // The title is still the key from above; this time it must appear untranslated.
  _parameters->addParam(PopupOk::DoNotLocalizeId, true);
  _popups.Show(PopupOk::POPUP_ID, _parameters);
  EXPECT_EQ(TextOf("_title"), "IDS_GIFT");
}

TEST_F(GenericPopupsTest, YesNoAsksOrWantsToBeAccepted) {
  _parameters->addParam(PopupYesNo::PARAM_TXT_TITLE, "Leave the alliance?");
  _parameters->addParam(PopupYesNo::PARAM_TXT_MSG1, "Your gifts stay with you.");
  _parameters->addParam(PopupYesNo::PARAM_TXT_NO, "IDS_NO");
  _parameters->addParam(PopupYesNo::PARAM_ACT_YES, Logs("yes"));
  _popups.Show(PopupYesNo::POPUP_ID, _parameters);
  // The yes button got no text and falls back to the translated "Aye". The no button was given
  // "IDS_NO" and keeps it, although the table has a text for that key.
  EXPECT_EQ(TextOf("_yesButton") + TextOf("_noButton"), "AyeIDS_NO") << "a given text is shown as it is";
  Tap("_yesButton");
  EXPECT_EQ(_log, "yes ");
  EXPECT_FALSE(_popups.IsPopupOpen());

  // Turns the question into one that can only be accepted. The yes action is still among the
  // parameters and an action for going back is added, yet neither may run: the log is still "yes "
  // at the end.
  _parameters->addParam(PopupYesNo::PARAM_IS_ACCEPTCLOSE, true);
  _parameters->addParam(PopupYesNo::PARAM_ACT_ESC, Logs("back"));
  _popups.Show(PopupYesNo::POPUP_ID, _parameters);
  Engine::PressBackButton();
  EXPECT_TRUE(_popups.IsPopupOpen());
  EXPECT_EQ(TextOf("_yesButton"), "");
  Tap("_acceptButton");
  EXPECT_FALSE(_popups.IsPopupOpen());
  EXPECT_EQ(_log, "yes ");
}

TEST_F(GenericPopupsTest, QuestionsAnswerThemselvesOnlyWhereNobodyIsThere) {
  _parameters->addParam(PopupYesNo::PARAM_ACT_YES, Logs("yes"));
  // The player who is present must come first, while the log is still empty; the other order would
  // leave a "yes " in it.
  for (const bool isAbsent : {false, true}) {
    _world.Get<Engine::Device>().TestLab.IsPlayerAbsent = isAbsent;
    _popups.Show(PopupYesNo::POPUP_ID, _parameters);
    // Five steps of 0.5 make 2.5 in all, enough for the question to answer itself with yes when
    // nobody is there.
    for (int32_t i = 0; i < 5; i++) _world.Step(0.5f);
    EXPECT_EQ(_log, isAbsent ? "yes " : "");
  }
}

TEST_F(GenericPopupsTest, PermissionsWaitForSomebodyToAnswerTo) {
  _popups.Show(PopupPermissions::POPUP_ID, _parameters);
  // Nobody listens to the answer yet, so the tap must not close the popup, or the answer would be
  // lost.
  Tap("_okButton");
  ASSERT_TRUE(_popups.IsPopupOpen());
  // From here on there is a listener, and the next tap both answers and closes.
  _popups.GetLastPopupOpened()->Get<PopupPermissions>()->OnAnswerEvent.Add(
      [this](bool isYes) { _log += isYes ? "yes" : "no"; });
  Tap("_cancelButton");
  EXPECT_EQ(_log, "no");
  EXPECT_FALSE(_popups.IsPopupOpen());
}

// Elsewhere it would be asked all the same.
TEST_F(GenericPopupsTest, WhoLeavesAConversionCanSilenceTheQuestionOnlyWhereThatHolds) {
  // The toggle has to be found even while it is inactive, because whether it is active is the very
  // answer wanted.
  const auto offersSilence = [this] {
    const auto popup = _popups.GetLastPopupOpened();
    return popup->GetBelow<Engine::Toggle>(Engine::Search::All)->Owner().IsActive();
  };
  _popups.Show(PopupLeaveConversion::POPUP_ID);
  EXPECT_FALSE(offersSilence());
  Tap("_closeButton");
  // The toggle has to be asked for: without this parameter, as above, it stays hidden.
  _parameters->addParam(PopupLeaveConversion::SHOW_TOGGLE, true);
  _popups.Show(PopupLeaveConversion::POPUP_ID, _parameters);
  EXPECT_TRUE(offersSilence());
}

TEST_F(GenericPopupsTest, NobodyLeavesALobbyTransfer) {
  // Shown without any parameters, so this also covers a transfer that has no message.
  _popups.Show(PopupLobbyTransfer::POPUP_ID);
  Engine::PressBackButton();
  EXPECT_TRUE(_popups.IsPopupOpen());
}

TEST_F(GenericPopupsTest, TutorialsAreTypedUntilThePlayerIsImpatient) {
  PopupTutorial::OpenRaidPopupTutorial();
  _world.Find<TextTeletype>()->TypingSpeedByCharacterInSeconds = 60;  // he always comes before its end
  EXPECT_NE(TextOf("_body"), "");
  // One button serves two purposes, so the test taps it twice: the popup may close only once the
  // text is complete.
  Tap("_continueButton");
  EXPECT_TRUE(_popups.IsPopupOpen()) << "this showed the rest of the text";
  Tap("_continueButton");
  EXPECT_FALSE(_popups.IsPopupOpen());
}

TEST_F(GenericPopupsTest, ARewardLinkIsAnsweredWhateverBlocksTheGame) {
  InputBlock block("Test");
  PopupDeeplink::OpenDeepLinkPopup(OrvexNet::RewardResponse::LateCodeRedemption, {});
  // The fixture has no text for this key; the brackets show that it was looked up and not merely
  // copied.
  EXPECT_EQ(TextOf("_body"), "[IDS_REWARD_LINK_FAIL_LATECODE_DESC]");
  EXPECT_EQ(TextOf("_count"), "");
  Tap("_continueButton");
  EXPECT_FALSE(_popups.IsPopupOpen());
  // The test still holds its block, and closing the popup must not have removed it.
  EXPECT_TRUE(_interface.IsInputsAllBlocked());

  PopupDeeplink::OpenDeepLinkPopup(OrvexNet::RewardResponse::Success, {});
  // Gives up the block while the popup is open. If closing restored the state from before the
  // popup opened, the game would stay blocked for good.
  block = {};
  Tap("_continueButton");
  EXPECT_FALSE(_interface.IsInputsAllBlocked()) << "whoever had blocked it has finished";
}

// Feeds a queue directly and reads the text that is below it at the moment, without any popup.
class TopNotificationsTest : public GenericPopupsTest {
 protected:
  void Add(const std::string& text) { _queue.AddToQueue({text, Engine::New<Engine::Sprite>("gift")}); }
  // Empty when there is no text below the queue, which the tests take to mean that nothing is
  // shown.
  std::string Shown() const {
    const auto text = _queue.Owner().GetBelow<Engine::Text>();
    return text ? text->GetText() : "";
  }
  // Until the present one has gone.
  void Watch() { _world.Step(38, 0.1f); }

  // Made anew for every test along with the fixture, so no notification is carried over from one
  // test to another.
  ToasterTopNotificationQueue& _queue = Engine::Instantiate(Engine::Template<ToasterTopNotificationQueue>());
};

TEST_F(TopNotificationsTest, OneIsShownAfterTheOther) {
  Add("Your expedition has returned");
  Add("A friend sent you a gift");
  // At 0.5 the first notification is in view. Watch adds 38 steps of 0.1, so at 4.3 the second
  // must have taken its place.
  _world.Step(5, 0.1f);
  EnglishPictures::Save(_world, "TopNotification");
  EXPECT_EQ(Shown(), "Your expedition has returned");
  Watch();
  EXPECT_EQ(Shown(), "A friend sent you a gift");
  Watch();
  EXPECT_EQ(Shown(), "");
}

TEST_F(TopNotificationsTest, TooManyAreDropped) {
  // Of seven only five are shown; 6 and 7 are lost. Watch runs after each check, so every number
  // is read before it goes.
  for (int i = 1; i <= 7; i++) Add(std::to_string(i));
  for (int i = 1; i <= 5; i++, Watch()) EXPECT_EQ(Shown(), std::to_string(i));
  EXPECT_EQ(Shown(), "");
  // Even though nothing is shown any more, 8 is refused, and it isn't kept for later either: after
  // two steps of 60 it is 9 that appears.
  Add("8");
  EXPECT_EQ(Shown(), "") << "too soon";
  _world.Step(2, 60);
  Add("9");
  EXPECT_EQ(Shown(), "9");
}

TEST_F(GenericPopupsTest, ConfirmationCanBeSwitchedOffByWhoAgrees) {
  PopupConfirmation::Question question{.Title = "loc:IDS_GIFT",
                                       .Message = "Do you want to open it?",
                                       .Confirm = Logs("confirmed"),
                                       .Deny = Logs("denied"),
                                       .DontAskAgainKey = "AsksBeforeRecycling"};
  // Denying comes first because it must not store the choice, although the toggle is tapped there
  // too. If it did, the second round would open no popup and find no toggle.
  for (const char* button : {"_denyButton", "_confirmButton"}) {
    PopupConfirmation::Ask(question);
    EXPECT_EQ(TextOf("_title"), "A gift for you");
    Engine::Tap(*_popups.GetLastPopupOpened()->GetBelow<Engine::Toggle>());
    Tap(button);
  }
  // Confirming with the toggle on has stored the choice, so this runs Confirm at once. The log has
  // "denied " from the first round, "confirmed " from the second, and "confirmed " from here.
  PopupConfirmation::Ask(question);
  EXPECT_EQ(_log, "denied confirmed confirmed ") << "the last time without being asked";
  EXPECT_FALSE(_popups.IsPopupOpen());
  // Without a key the stored choice isn't consulted and the question is asked again. It has no
  // Back action, so going back counts as denying.
  question.DontAskAgainKey.clear();
  PopupConfirmation::Ask(question);
  Engine::PressBackButton();
  EXPECT_EQ(_log, "denied confirmed confirmed denied ");
  EXPECT_FALSE(_popups.IsPopupOpen());
}

TEST_F(GenericPopupsTest, OkOrCancelCanBeUsedWhateverElseTakesTheAttention) {
  _parameters->addParam(PopupOkCancel::TITLE_KEY, "Leaving already?");
  _parameters->addParam(PopupOkCancel::MESSAGE_KEY, "Your creatures will miss you.");
  _parameters->addParam(PopupOkCancel::OK_TEXT_KEY, "OK");
  _parameters->addParam(PopupOkCancel::OK_ACTION_KEY, Logs("ok"));
  _parameters->addParam(PopupOkCancel::FORCE_INTERACTABLE_KEY, true);
  _popups.Show(PopupOkCancel::POPUP_ID, _parameters);
  // Makes the whole popup unusable after it has opened, as something else on the screen might. The
  // tap below works only because the popup was told to stay usable.
  _popups.GetLastPopupOpened()->Get<Engine::CanvasGroup>()->SetInteractable(false);
  Tap("_okButton");
  EXPECT_EQ(_log, "ok ");
  _popups.Show(PopupOkCancel::POPUP_ID, _parameters);
  // The ok action is still among the parameters, so the unchanged log shows that cancelling
  // doesn't run it.
  Tap("_cancelButton");
  EXPECT_EQ(_log, "ok ");
  EXPECT_FALSE(_popups.IsPopupOpen());
}

TEST_F(GenericPopupsTest, AStoreErrorOffersWhatMayHelp) {
  _parameters->addParam(PopupStoreError::TITLE_KEY, "Sold out");
  // The callback stays the same throughout; what changes is the button that runs it. Without a
  // text for the action it is the ok button.
  _parameters->addParam(PopupStoreError::CALLBACK_KEY, Logs("helped"));
  _popups.Show(PopupStoreError::POPUP_ID, _parameters);
  EXPECT_EQ(TextOf("_actionButton"), "") << "one button is enough";
  Tap("_okButton");
  EXPECT_EQ(_log, "helped ");

  // Now the action has a button of its own, and ok only closes: the log grows with the action
  // button, not with ok.
  _parameters->addParam(PopupStoreError::ACTION_TEXT_KEY, "Look for others");
  _popups.Show(PopupStoreError::POPUP_ID, _parameters);
  Tap("_okButton");
  EXPECT_EQ(_log, "helped ");
  _popups.Show(PopupStoreError::POPUP_ID, _parameters);
  Tap("_actionButton");
  EXPECT_EQ(_log, "helped helped ");
  EXPECT_FALSE(_popups.IsPopupOpen());
}

TEST_F(GenericPopupsTest, APurchaseCoversTheScreenUntilItIsDone) {
  // A cover opens the popup when it is made and gives it up when it is destroyed. Optionals let
  // the test end the two one by one. They share the popup, which may go only with the last of
  // them.
  std::optional<PurchaseCover> first(std::in_place), second(std::in_place);
  SeePopup();
  Engine::PressBackButton();
  EXPECT_TRUE(_popups.IsPopupOpen());
  first.reset();
  EXPECT_TRUE(_popups.IsPopupOpen()) << "another one is under way";
  second.reset();
  EXPECT_FALSE(_popups.IsPopupOpen());
}

TEST_F(GenericPopupsTest, WhoFightsARaidAloneIsWarned) {
  _parameters->addParam(PopupRaidWarning::TITLE_KEY, "All alone?");
  _parameters->addParam(PopupRaidWarning::MESSAGE_KEY, "This boss is meant for four.");
  _parameters->addParam(PopupRaidWarning::INVITE_TEXT_KEY, "IDS_GIFT");
  _parameters->addParam(PopupRaidWarning::FIGHT_ACTION_KEY, Logs("fight"));
  _parameters->addParam(PopupRaidWarning::ESCAPE_ACTION_KEY, Logs("escape"));
  _popups.Show(PopupRaidWarning::POPUP_ID, _parameters);
  Tap("_fightButton");
  EXPECT_EQ(_log, "fight ");
  _popups.Show(PopupRaidWarning::POPUP_ID, _parameters);
  // Unlike in PopupInfo, the action for going back doesn't have to close the popup: it runs, and
  // the popup closes as well.
  Engine::PressBackButton();
  EXPECT_EQ(_log, "fight escape ");
  EXPECT_FALSE(_popups.IsPopupOpen());
}

}  // namespace
}  // namespace Zal
