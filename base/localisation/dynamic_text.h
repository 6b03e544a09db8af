// Fills a text from its pattern: "loc:KEY" becomes the localised text of the key, then "${name}" the
// variable's value. The result goes to the component on the same object that shows texts.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/scene/component.h"

namespace Orvex {

// Replaces each word between the prefix and the suffix, together with them.
std::string ReplaceWords(std::string_view text, std::string_view prefix, std::string_view suffix,
                         const std::function<std::string(const std::string&)>& replacement);

// A component that shows a finished text.
class ILocalizable {
 public:
  virtual ~ILocalizable() = default;
  virtual void UpdateText(const std::string& text) = 0;
};

class DynamicText : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  // Does nothing while the pattern is empty or there is no localisation.
  void UpdateText();
  // These show with the next UpdateText.
  void SetVariable(const std::string& key, std::string value) { _variableData[key] = std::move(value); }
  void RemoveVariable(const std::string& key) { _variableData.erase(key); }
  // The name in square brackets when the variable isn't set.
  std::string GetVariableValue(const std::string& key) const;
  // The names of all variables in a text, in order, repeats included.
  static std::vector<std::string> GetVariablesFromString(std::string_view text);

  std::string Text;

 private:
  void OnFirstFrame() override { UpdateText(); }

  std::unordered_map<std::string, std::string> _variableData;
};

}  // namespace Orvex
