// The creature sheet: all about one creature.
#pragma once
#include "commands/forward.h"
#include "core/forward.h"
#include "creatures/forward.h"
#include "data/forward.h"
#include "data/records/forward.h"
#include "events/event.h"

namespace Zal::EventDelegate {

// --- The sheet opens, scrolls and closes
using CharacterSheetEnteredHandler = Handler<const Ptr<CreatureStaticData>&>;
// One object is shared by all files that include the header. It carries the creature's static
// data, while the closing event carries nothing, so a handler that needs the creature on closing
// must keep it from here.
inline constinit Event<CharacterSheetEnteredHandler> CharacterSheetEntered;
// As with the other functions of this header, the arguments go to Raise unchanged and unchecked,
// and nothing comes back. A handler has to decide for itself what a null creature means.
inline void FireCharacterSheetEntered(const Ptr<CreatureStaticData>& creature) {
  CharacterSheetEntered.Raise(creature);
}

using CharacterSheetClosedHandler = Handler<>;
inline constinit Event<CharacterSheetClosedHandler> CharacterSheetClosedEvent;
inline void FireCharacterSheetClosedEvent() { CharacterSheetClosedEvent.Raise(); }

using CharacterSheetSnapToEventHandler = Handler<CharacterSheetSection>;
// Asks for a section of the sheet; that the sheet has arrived there is told by
// CharacterSheetSectionSnapDone, which has to be fired separately.
inline constinit Event<CharacterSheetSnapToEventHandler> CharacterSheetSnapToEvent;
inline void FireCharacterSheetSnapToEvent(CharacterSheetSection section) {
  CharacterSheetSnapToEvent.Raise(section);
}

using CharacterSheetSectionSnapDoneHandler = Handler<>;
// Does not say which section was reached. Whoever asks for several in a row cannot match this
// event to one of them by its arguments.
inline constinit Event<CharacterSheetSectionSnapDoneHandler> CharacterSheetSectionSnapDone;
inline void FireCharacterSheetSectionSnapDone() { CharacterSheetSectionSnapDone.Raise(); }

using ScrollToTopHandler = Handler<>;
inline constinit Event<ScrollToTopHandler> ScrollToTopEvent;
inline void FireScrollToTopEvent() { ScrollToTopEvent.Raise(); }

using ScrollEnabledHandler = Handler<bool>;
// Switches both ways with one event. No state is kept here, so the same value fired twice is
// raised twice.
inline constinit Event<ScrollEnabledHandler> ScrollEnabledEvent;
inline void FireScrollEnabledEvent(bool isEnabled) { ScrollEnabledEvent.Raise(isEnabled); }

using ActionButtonInteractionControlHandler = Handler<bool>;
inline constinit Event<ActionButtonInteractionControlHandler> ActionButtonInteractionControl;
// Calls are not counted. After two calls with false, a single call with true already passes true,
// so two senders that both block the button must agree on who frees it.
inline void FireActionButtonInteractionControl(bool isInteractable) {
  ActionButtonInteractionControl.Raise(isInteractable);
}

// --- The creature on its turntable
using SetupTurnTableHandler = Handler<const Ptr<Parameters>&>;
// The signature does not say what the parameters must contain. Sender and handler have to agree on
// that between themselves, and the compiler cannot check it.
inline constinit Event<SetupTurnTableHandler> SetupTurnTable;
inline void OnSetupTurnTable(const Ptr<Parameters>& parameters) { SetupTurnTable.Raise(parameters); }

using rarityChangeHandler = Handler<const Ptr<RarityStaticData>&>;
// The alias begins with a small letter, unlike the other handler types here, and has to be written
// that way.
inline constinit Event<rarityChangeHandler> RarityChange;
inline void OnRarityChange(const Ptr<RarityStaticData>& rarity) { RarityChange.Raise(rarity); }

using SuspenseEndedHandler = Handler<>;
inline constinit Event<SuspenseEndedHandler> SuspenseEndedEvent;
inline void FireSuspenseEndedEvent() { SuspenseEndedEvent.Raise(); }

// --- Skins, tried on before they are chosen
using ChangeSkinInLabHandler = Handler<const std::string&>;
// Only the skin's id travels here, neither the creature nor a model. The model comes later with
// ChangeCreatureMaterialsAndParticlesEvent.
inline constinit Event<ChangeSkinInLabHandler> ChangeSkinInLabEvent;
inline void FireChangeSkinInLabEvent(const std::string& skinId) { ChangeSkinInLabEvent.Raise(skinId); }

// The skin's model has been loaded, and takes the place of the one that stands there.
using ChangeCreatureMaterialsAndParticlesHandler =
    Handler<const std::string&, const Ref<Engine::SceneObject>&>;
inline constinit Event<ChangeCreatureMaterialsAndParticlesHandler> ChangeCreatureMaterialsAndParticlesEvent;
// The id is sent along with the model so that a handler can tell which request it answers. If skin
// A and then skin B are tried on quickly, the model for A may still arrive, and the id shows that
// it is no longer the one wanted.
inline void FireChangeCreatureMaterialsAndParticlesEvent(const std::string& skinId,
                                                         const Ref<Engine::SceneObject>& model) {
  ChangeCreatureMaterialsAndParticlesEvent.Raise(skinId, model);
}

using SkinDissolveInDoneHandler = Handler<>;
inline constinit Event<SkinDissolveInDoneHandler> SkinDissolveInDoneEvent;
inline void FireSkinDissolveInDoneEvent() { SkinDissolveInDoneEvent.Raise(); }

using SkinChangeHandler = Handler<const Ptr<CreatureStaticData>&, const std::string&>;
// Names the creature as well as the skin, so listeners that do not know which creature is on show
// can tell whose skin has changed. ChangeSkinInLabEvent leaves that to the listener.
inline constinit Event<SkinChangeHandler> SkinChange;
inline void FireSkinChange(const Ptr<CreatureStaticData>& creature, const std::string& skinId) {
  SkinChange.Raise(creature, skinId);
}

using DisplayCTANewSkinHandler = Handler<const std::string&, bool>;
inline constinit Event<DisplayCTANewSkinHandler> DisplayCTANewSkinEvent;
// The event is raised for show being false too, so handlers must look at the flag before they
// display anything. The id tells which skin the call is about in both cases.
inline void FireDisplayCTANewSkinEvent(const std::string& skinId, bool show) {
  DisplayCTANewSkinEvent.Raise(skinId, show);
}

using ReloadSkinRosterHandler = Handler<>;
inline constinit Event<ReloadSkinRosterHandler> ReloadSkinRoster;
inline void FireReloadSkinRoster() { ReloadSkinRoster.Raise(); }

// --- Points on the creature's stats
using SetCreatureStatLevelsHandler = Handler<>;
// The levels are not in the event. They must be in place where handlers read them before this is
// fired, or the handlers will read the old ones.
inline constinit Event<SetCreatureStatLevelsHandler> SetCreatureStatLevels;
inline void FireSetCreatureStatLevels() { SetCreatureStatLevels.Raise(); }

using SetLevelsAnimationDoneHandler = Handler<>;
// Setting levels and resetting them end with separate events. Someone who waits for this one is
// not woken by ResetStatLevelAnimationDoneEvent, and the other way round.
inline constinit Event<SetLevelsAnimationDoneHandler> SetLevelsAnimationDone;
inline void FireSetLevelsAnimationDone() { SetLevelsAnimationDone.Raise(); }

using ResetStatLevelAnimationDoneHandler = Handler<>;
inline constinit Event<ResetStatLevelAnimationDoneHandler> ResetStatLevelAnimationDoneEvent;
inline void FireResetStatLevelAnimationDoneEvent() { ResetStatLevelAnimationDoneEvent.Raise(); }

// The top bar leads elsewhere, and has closed it without a question, if it was open.
using ForceClosePopupStatDistributionHandler = Handler<>;
// This comes after the closing and is no order to close. Since it is also raised when nothing was
// open, a handler must not take it as proof that the popup had been there, and its tidying up has
// to work without a preceding opening.
inline constinit Event<ForceClosePopupStatDistributionHandler> ForceClosePopupStatDistribution;
inline void FireForceClosePopupStatDistribution() { ForceClosePopupStatDistribution.Raise(); }

using LeaveStatIncreaseScreenHandler = Handler<>;
inline constinit Event<LeaveStatIncreaseScreenHandler> LeaveStatIncreaseScreen;
inline void FireLeaveStatIncreaseScreen() { LeaveStatIncreaseScreen.Raise(); }

using PopupStatDistributionClosedHandler = Handler<>;
// The functions do not call each other, so being told here does not imply
// ForceClosePopupStatDistribution or LeaveStatIncreaseScreen. Work that is due after each way out
// needs a handler on each event.
inline constinit Event<PopupStatDistributionClosedHandler> PopupStatDistributionClosed;
inline void FirePopupStatDistributionClosed() { PopupStatDistributionClosed.Raise(); }

using CreatureAttributeStatLevelChangedHandler = Handler<const std::string&>;
// Gives the creature but neither the stat nor its new level; a handler reads those from the
// creature's data. It should first compare the id with the creature it shows, since the event
// reaches listeners for other creatures too.
inline constinit Event<CreatureAttributeStatLevelChangedHandler> CreatureAttributeStatLevelChanged;
inline void FireCreatureAttributeStatLevelChanged(const std::string& creatureId) {
  CreatureAttributeStatLevelChanged.Raise(creatureId);
}

using CreatureAttributeResetAllHandler = Handler<const std::string&>;
// Has the same signature as CreatureAttributeStatLevelChanged but concerns all the stats of the
// creature. A view that has to follow both kinds of change subscribes to both.
inline constinit Event<CreatureAttributeResetAllHandler> CreatureAttributeResetAll;
inline void FireCreatureAttributeResetAll(const std::string& creatureId) {
  CreatureAttributeResetAll.Raise(creatureId);
}

using CreatureAutoAssignUpdatedHandler = Handler<>;
inline constinit Event<CreatureAutoAssignUpdatedHandler> CreatureAutoAssignUpdatedEvent;
inline void FireCreatureAutoAssignUpdatedEvent() { CreatureAutoAssignUpdatedEvent.Raise(); }

using StatsSectionRefreshedHandler = Handler<>;
inline constinit Event<StatsSectionRefreshedHandler> StatsSectionRefreshedEvent;
inline void FireStatsSectionRefreshedEvent() { StatsSectionRefreshedEvent.Raise(); }

// --- Boosts of health, attack and speed
using OpenCharactersheetAepHandler = Handler<AepAttributeType>;
// Opening names the attribute and closing does not, so a handler that needs it on closing must
// remember it from here.
inline constinit Event<OpenCharactersheetAepHandler> OpenCharactersheetAepEvent;
inline void FireOpenCharactersheetAepEvent(AepAttributeType attribute) {
  OpenCharactersheetAepEvent.Raise(attribute);
}

using CloseCharactersheetAepHandler = Handler<>;
inline constinit Event<CloseCharactersheetAepHandler> CloseCharactersheetAepEvent;
inline void FireCloseCharactersheetAepEvent() { CloseCharactersheetAepEvent.Raise(); }

using ForceCloseAepMenuHandler = Handler<>;
// A second way to close, apart from CloseCharactersheetAepEvent. Firing one does not raise the
// other.
inline constinit Event<ForceCloseAepMenuHandler> ForceCloseAepMenuEvent;
inline void FireForceCloseAepMenuEvent() { ForceCloseAepMenuEvent.Raise(); }

// The levels have changed, and so do the texts about them: in the menu, and where boosts are taken back.
using UpdateAepTierTextHandler = Handler<>;
// The texts in the menu have this event and those for taking boosts back have
// UpdateRefundAepTierTextEvent. After a change of levels both must be fired, or one of the two
// places goes on showing old levels.
inline constinit Event<UpdateAepTierTextHandler> UpdateAepTierTextEvent;
inline void FireUpdateAepTierTextEvent() { UpdateAepTierTextEvent.Raise(); }

using UpdateRefundAepTierTextHandler = Handler<>;
inline constinit Event<UpdateRefundAepTierTextHandler> UpdateRefundAepTierTextEvent;
inline void FireUpdateRefundAepTierTextEvent() { UpdateRefundAepTierTextEvent.Raise(); }

using AepTriggerAnimAndVfxHandler = Handler<AepAttributeType, bool>;
// The attribute is an argument here, while the sounds below have one event for each attribute. A
// further attribute would need no new event here, but one more there.
inline constinit Event<AepTriggerAnimAndVfxHandler> AepTriggerAnimAndVfxEvent;
inline void FireAepTriggerAnimAndVfxEvent(AepAttributeType attribute, bool isMax) {
  AepTriggerAnimAndVfxEvent.Raise(attribute, isMax);
}

using PlayAepHealthSoundHandler = Handler<bool>;
// isMaxTier is passed on for both values, so a handler can choose between the sound of an ordinary
// step and that of the last one. The three sound events share one signature, and only the event
// tells which attribute is meant.
inline constinit Event<PlayAepHealthSoundHandler> PlayAepHealthSoundEvent;
inline void FirePlayAepHealthSound(bool isMaxTier) { PlayAepHealthSoundEvent.Raise(isMaxTier); }

using PlayAepAttackSoundHandler = Handler<bool>;
inline constinit Event<PlayAepAttackSoundHandler> PlayAepAttackSoundEvent;
inline void FirePlayAepAttackSound(bool isMaxTier) { PlayAepAttackSoundEvent.Raise(isMaxTier); }

using PlayAepSpeedSoundHandler = Handler<bool>;
inline constinit Event<PlayAepSpeedSoundHandler> PlayAepSpeedSoundEvent;
inline void FirePlayAepSpeedSound(bool isMaxTier) { PlayAepSpeedSoundEvent.Raise(isMaxTier); }

using SpendAEPOnCreatureDoneHandler = Handler<const Ptr<Creature>&>;
// Hands over the creature and not a server response. Neither the attribute nor the amount is in
// the event.
inline constinit Event<SpendAEPOnCreatureDoneHandler> SpendAEPOnCreatureDone;
inline void FireSpendAEPOnCreatureDone(const Ptr<Creature>& creature) {
  SpendAEPOnCreatureDone.Raise(creature);
}

using RefundAEPFromCreatureDoneHandler = Handler<const Ptr<Creature>&>;
// Same handler type as SpendAEPOnCreatureDone, so a view that just redraws the creature can use
// one handler for both.
inline constinit Event<RefundAEPFromCreatureDoneHandler> RefundAEPFromCreatureDone;
inline void FireRefundAEPFromCreatureDone(const Ptr<Creature>& creature) {
  RefundAEPFromCreatureDone.Raise(creature);
}

using TrackAEPUsageHandler = Handler<const Properties&>;
// The properties come by plain const reference and not through a Ptr, so there is no null to
// consider. A handler that wants them later has to copy them, because the reference does not keep
// the sender's object alive.
inline constinit Event<TrackAEPUsageHandler> TrackAEPUsed;
inline void FireTrackAEPUsed(const Properties& properties) { TrackAEPUsed.Raise(properties); }

using TrackAEPRefundHandler = Handler<const Properties&>;
// The same type as TrackAEPUsageHandler under another name; the compiler accepts one for the
// other, so take care which event a handler is added to.
inline constinit Event<TrackAEPRefundHandler> TrackAEPRefunded;
inline void FireTrackAEPRefunded(const Properties& properties) { TrackAEPRefunded.Raise(properties); }

// --- Milestones and prestige
using OpenMilestoneTrackButtonClickHandler = Handler<int32_t>;
// Takes an index, while MilestoneLevelPurchased takes a level. Both are int32_t, so the compiler
// does not notice when one is passed for the other.
inline constinit Event<OpenMilestoneTrackButtonClickHandler> OpenMilestoneTrackButtonClickEvent;
inline void FireOpenMilestoneTrackButtonClickEvent(int32_t milestoneIndex) {
  OpenMilestoneTrackButtonClickEvent.Raise(milestoneIndex);
}

using OnMilestoneAbilityClickedEventHandler = Handler<int32_t>;
// This alias has an extra Event in its name, which the event itself lacks.
inline constinit Event<OnMilestoneAbilityClickedEventHandler> OnMilestoneAbilityClicked;
inline void FireOnMilestoneAbilityClicked(int32_t milestoneIndex) {
  OnMilestoneAbilityClicked.Raise(milestoneIndex);
}

using MilestoneTrackPopupClosedHandler = Handler<>;
inline constinit Event<MilestoneTrackPopupClosedHandler> MilestoneTrackPopupClosed;
inline void FireMilestoneTrackPopupClosed() { MilestoneTrackPopupClosed.Raise(); }

using MilestoneLevelPurchasedHandler = Handler<const std::string&, int32_t>;
// Names the creature along with the level, so handlers can pass over purchases for creatures they
// do not show.
inline constinit Event<MilestoneLevelPurchasedHandler> MilestoneLevelPurchased;
inline void FireMilestoneLevelPurchased(const std::string& creatureId, int32_t milestoneLevel) {
  MilestoneLevelPurchased.Raise(creatureId, milestoneLevel);
}

using PurchaseLevelStartHandler = Handler<>;
// Carries neither creature nor level. Those come with MilestoneLevelPurchased or
// PrestigeLevelPurchased, which this function does not raise.
inline constinit Event<PurchaseLevelStartHandler> PurchaseLevelStart;
inline void FirePurchaseLevelStart() { PurchaseLevelStart.Raise(); }

using PurchaseLevelAnimationDoneHandler = Handler<>;
// Marks the end of the animation and not of the purchase; a handler that needs the level bought
// has to take it from the purchase events.
inline constinit Event<PurchaseLevelAnimationDoneHandler> PurchaseLevelAnimationDone;
inline void FirePurchaseLevelAnimationDone() { PurchaseLevelAnimationDone.Raise(); }

using PrestigeTrackPopupClosedHandler = Handler<>;
inline constinit Event<PrestigeTrackPopupClosedHandler> PrestigeTrackPopupClosed;
inline void FirePrestigeTrackPopupClosed() { PrestigeTrackPopupClosed.Raise(); }

// Both tracks: the top bar leads elsewhere, and has closed them, if they were open.
using ClosePopupPrestigeTrackHandler = Handler<>;
// Does not go through MilestoneTrackPopupClosed or PrestigeTrackPopupClosed. Who waits for one of
// those is not reached by this, and needs a handler here as well.
inline constinit Event<ClosePopupPrestigeTrackHandler> ClosePopupPrestigeTrack;
inline void FireClosePopupPrestigeTrack() { ClosePopupPrestigeTrack.Raise(); }

using PrestigeLevelPurchasedHandler = Handler<const std::string&, int32_t>;
inline constinit Event<PrestigeLevelPurchasedHandler> PrestigeLevelPurchased;
inline void FirePrestigeLevelPurchased(const std::string& creatureId, int32_t prestigeLevel) {
  PrestigeLevelPurchased.Raise(creatureId, prestigeLevel);
}

using PrestigeAbilitySwapHandler = Handler<const std::string&, int32_t>;
inline constinit Event<PrestigeAbilitySwapHandler> PrestigeAbilitySwapped;
// The number is an index of the replacement and not a level, though PrestigeLevelPurchased has the
// very same signature. A handler added to the wrong one of the two would take index 2 for level 2.
inline void FirePrestigeAbilitySwapped(const std::string& creatureId, int32_t replacementIndex) {
  PrestigeAbilitySwapped.Raise(creatureId, replacementIndex);
}

using OnShowNotEnoughCatalystWindowHandler = Handler<const Ptr<ResourceCost>&>;
// The one argument is a resource cost. Unlike the window for DNA, this has no separate amount.
inline constinit Event<OnShowNotEnoughCatalystWindowHandler> OnShowNotEnoughCatalystWindow;
inline void FireOnShowNotEnoughCatalystWindow(const Ptr<ResourceCost>& missedResource) {
  OnShowNotEnoughCatalystWindow.Raise(missedResource);
}

// With how much of it is missing.
using OnShowNotEnoughDnaWindowHandler = Handler<const Ptr<CreatureDNAResource>&, int32_t>;
inline constinit Event<OnShowNotEnoughDnaWindowHandler> OnShowNotEnoughDnaWindow;
// The amount is what is lacking and not the full price: if 50 are needed and 30 are there, it is
// 20. The subtraction is the caller's job, since the number is passed on as it is.
inline void FireOnShowNotEnoughDnaWindow(const Ptr<CreatureDNAResource>& missedDna, int32_t amount) {
  OnShowNotEnoughDnaWindow.Raise(missedDna, amount);
}

// --- Bookmarks
using CreatureBookChosenHandler = Handler<int32_t>;
// Carries the bookmark's index and not the creature. The index is not checked here, so a handler
// has to test its range before using it on a list.
inline constinit Event<CreatureBookChosenHandler> CreatureBookChosen;
inline void FireCreatureBookChosen(int32_t bookmarkIndex) { CreatureBookChosen.Raise(bookmarkIndex); }

using CreatureBookmarkChangedHandler = Handler<const Ptr<CreatureStaticData>&>;
// Carries the creature concerned. CreatureBookmarkUpdated carries nothing, so its handlers cannot
// limit their work to one creature.
inline constinit Event<CreatureBookmarkChangedHandler> CreatureBookmarkChanged;
inline void FireCreatureBookmarkChanged(const Ptr<CreatureStaticData>& creature) {
  CreatureBookmarkChanged.Raise(creature);
}

using CreatureBookMarkUpdatedHandler = Handler<>;
inline constinit Event<CreatureBookMarkUpdatedHandler> CreatureBookmarkUpdated;
// Mind the spelling: the function and the handler type write BookMark, the event Bookmark.
inline void FireCreatureBookMarkUpdated() { CreatureBookmarkUpdated.Raise(); }

using BookmarkSelectionPopupClosedHandler = Handler<>;
inline constinit Event<BookmarkSelectionPopupClosedHandler> BookmarkSelectionPopupClosed;
inline void FireBookmarkSelectionPopupClosed() { BookmarkSelectionPopupClosed.Raise(); }

}  // namespace Zal::EventDelegate
