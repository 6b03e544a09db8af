// What lies between the heading of a dialog and the buttons at its foot. It scrolls while the screen is too
// low for all of it. Dialogs without authored art get one by themselves.
#pragma once
#include "engine/interface/scroll_view.h"

namespace Engine {

class DialogBody final : public ScrollView {
 public:
  // Moves what belongs between heading and foot into a body of its own. The parts of the dialog have their
  // roles.
  static void AddTo(SceneObject& dialog);
  // The body of a dialog, or none.
  static Ref<DialogBody> Of(const SceneObject& dialog);

  // How much of it can be seen at once, at most.
  float MostHeight = 1e9f;

  bool WantsDrag() const override { return ClipsContent; }
  bool WantsScroll() const override { return ClipsContent; }
};

}  // namespace Engine
