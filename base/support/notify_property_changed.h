// The base of services whose properties others watch. Any thread.
#pragma once
#include <string>

#include "base/support/any_thread_event.h"

namespace Orvex {

class NotifyPropertyChanged {
 public:
  virtual ~NotifyPropertyChanged() = default;

  // The object, and the name of its property; an empty name stands for all of them.
  AnyThreadEvent<NotifyPropertyChanged&, const std::string&> PropertyChanged;

 protected:
  void RaisePropertyChanged(const std::string& name) { OnPropertyChanged(name); }
  virtual void OnPropertyChanged(const std::string& name) { PropertyChanged.Raise(*this, name); }
};

}  // namespace Orvex
