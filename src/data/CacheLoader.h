#pragma once
#include "engine/content/Content.h"
#include "framework/core/TypeName.h"

namespace Vastel {

// A data asset that is loaded when it is first used: the one in "Datas/" that is named after its class.
template <class T>
class CacheLoader {
 public:
  CacheLoader() = default;
  explicit CacheLoader(std::string path) : path_(std::move(path)) {}

  T* GetRef() const {
    if (!cached_) cached_ = Assets::Get<T>(path_);
    return cached_;
  }
  // Both fail like an empty reference when the file is broken.
  operator T*() const { return operator->(); }
  T* operator->() const {
    GetRef();
    return cached_.operator->();
  }

 private:
  mutable Ref<T> cached_;
  std::string path_ = "Datas/" + std::string(TypeName<T>());
};

}  // namespace Vastel
