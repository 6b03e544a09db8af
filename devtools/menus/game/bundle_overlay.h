// Which content bundles were loaded and let go, by their names, each with those that it needs below it. What is loaded fades
// from green to white, or to yellow when no bundle context selects it; what was let go fades away in red.
#pragma once
#include <map>
#include <set>

#include "engine/interface/text.h"

namespace Zal {

class BundleOverlay : public Engine::Component {
 public:
  static constexpr double FadeTime = 15;  // seconds
  static constexpr size_t MaxLines = 60;  // in each of the two columns

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  using Names = std::set<std::string>;
  struct Change {
    bool IsLoaded = false;
    double Time = 0;
    Names Needed;
  };

  void OnEnabled() override;
  void OnFrame() override;
  void Note(const std::string& bundle, bool isLoaded);
  // Of the bundle and all that it needs, unless they stand above already.
  void AddLines(const std::string& bundle, size_t depth, const Names& selected, Names& shown,
                std::vector<std::string>& lines) const;

  std::vector<Engine::Ref<Engine::Text>> _columns;
  std::map<std::string, Change> _changes;  // the latest of each bundle
};

}  // namespace Zal
