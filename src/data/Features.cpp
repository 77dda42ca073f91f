#include "data/Features.h"

namespace Vastel {
namespace {

bool IsBuilt(const std::string& className) {
  const TypeInfo* type = TypeInfo::Find(className);
  while (type && type->type != typeid(Data)) type = type->Base();
  return type;
}

}  // namespace

Data* Features::Get(const std::string& className) {
  if (IsBuilt(className))
    if (auto* feature = dynamic_cast<Data*>(Assets::GetAny("Datas/" + className, typeid(void)))) {
      if (feature->keyEncrypt.empty()) feature->SetKey(className);
      return feature;
    }
  auto& kept = notBuilt_[className];
  if (!kept) {
    kept = std::make_unique<RawBlockData>();
    kept->SetKey(className);
  }
  return kept.get();
}

}  // namespace Vastel
