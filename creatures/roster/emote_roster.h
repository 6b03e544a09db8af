// The emotes for battles: those that the player takes along, in their order, with the places that are still empty, the
// others that he has, and those that he can still get. While he edits, he taps one that he takes along and then the one
// for its place. The server hears of it once he is done, or leaves the page.
#pragma once
#include "data/records/social/emote_data.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "engine/scene/routine.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/virtual_canvas_view.h"

namespace Zal {

// One emote.
class EmoteIconRosterController : public Engine::Component {
 public:
  static constexpr float SIDE = 236;
  enum class Look { Normal, Faded, Seen, Unknown, Highlighted, Empty };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // There is no emote for an empty place.
  void Show(const Engine::Ptr<EmoteData>& emote, Look look);
  // For a moment; else it stands still.
  void Move();

  Engine::Ref<Engine::Button> Button;

 private:
  void ShowPicture(Look look);
  Engine::Routine MoveAWhile();

  Engine::Ptr<EmoteData> _emote;
  Engine::RoutineHandle _moving;
  Engine::Ref<Engine::GradientImage> _bubble;
  Engine::Ref<PreviewImageLoader> _picture;
  Engine::Ref<Engine::Image> _highlight;
  Engine::Ref<Engine::CanvasGroup> _group;
};

class EmoteRosterSectionController : public Engine::Component {
 public:
  static constexpr size_t MAX_EMOTE_PER_DECK = 8;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  using Emote = Engine::Ptr<EmoteData>;
  enum Section : int32_t { Deck, Collection, NotCollected, SectionCount };

  void OnEnabled() override;
  void OnDisabled() override;
  void Reload();
  void ShowSections();
  void ShowIcon(int32_t section, int32_t index, VirtualElementView& element);
  EmoteIconRosterController::Look LookOf(int32_t section, const Emote& emote) const;
  void OnTapped(int32_t section, const Emote& emote);
  void Play(EmoteIconRosterController& icon, const EmoteData& emote);
  void Swap(const Emote& emote);
  void ShowDeck();  // at the top of the list
  void SetEditing(bool isEditing);
  void PlaySound(const EmoteData& emote);

  Engine::Ref<VirtualCanvasView> _emotes;
  Engine::Ref<Engine::Button> _editButton, _doneButton;
  Engine::Ref<Engine::Text> _collectionTracker;
  std::array<std::vector<Emote>, SectionCount> _lists;
  bool _isEditing = false, _deckDirtyFlag = false;
  Emote _swapOutEmote;  // whose place another one will take
  int32_t _soundId = 0;
};

}  // namespace Zal
