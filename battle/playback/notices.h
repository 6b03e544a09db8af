// Steps that take no time: each tells something on when its turn comes, whether it is played or only caught up with. Such
// a step is a function here, and a line in setup.cpp.
#pragma once
#include "battle/match/intended_action.h"

namespace Zal {

class Notice : public IntendedAction {
 public:
  // While the client catches up, what is only to be seen is left out.
  enum class Showing { Played, CaughtUp };
  using Tell = void (*)(const Ptr<Parameters>& given, int32_t stepId, Showing showing);

  explicit Notice(Ptr<Parameters> given) : _given(std::move(given)) {}

 protected:
  // The creature that the notice is about: none that the match doesn't have.
  Engine::Ref<Unit> UnitOf() const;
  // It is on its way to the board. One that has fallen never comes.
  bool MustWait() const;

  const Ptr<Parameters> _given;
};

// One type for each function, so that the log of the playback names it.
template <Notice::Tell tell>
class NoticeOf : public Notice {
 public:
  using Notice::Notice;

 protected:
  void Execute() override {
    tell(_given, Id, Showing::Played);
    FinalizeExecution();
  }
  void ForceCompletionImpl() override { tell(_given, Id, Showing::CaughtUp); }
};

// About a creature that must have come to the board by then.
template <Notice::Tell tell>
class NoticeOnBoard : public NoticeOf<tell> {
 public:
  using NoticeOf<tell>::NoticeOf;

 protected:
  bool CanExecute() override { return !this->MustWait(); }
  void Execute() override {
    if (!this->UnitOf()) return this->FinalizeExecution();
    NoticeOf<tell>::Execute();
  }
};

namespace Notices {

using Showing = Notice::Showing;
using Given = const Ptr<Parameters>&;

void PhaseChanged(Given given, int32_t stepId, Showing showing);
void PlayerChoseAction(Given given, int32_t stepId, Showing showing);
void AbilityPreviews(Given given, int32_t stepId, Showing showing);
void CooldownChanged(Given given, int32_t stepId, Showing showing);
void StatusEffectChanged(Given given, int32_t stepId, Showing showing);
void PointsGiven(Given given, int32_t stepId, Showing showing);
void RoundChanged(Given given, int32_t stepId, Showing showing);
void SeatsOnRevenge(Given given, int32_t stepId, Showing showing);
void SwitchPrevented(Given given, int32_t stepId, Showing showing);
void EscapeBegins(Given given, int32_t stepId, Showing showing);
void EscapeOver(Given given, int32_t stepId, Showing showing);

}  // namespace Notices

}  // namespace Zal
