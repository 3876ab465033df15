#include "framework/scene/ComponentExtension.h"

#include "framework/common/Debug.h"

namespace Utilities::Common {

void ComponentExtension::SetActive(engine::Object* object, bool on) {
    if (object)
        object->SetActive(on);
    else
        Debug::LogError(std::string("There is no object to switch ") + (on ? "on" : "off"));
}

}  // namespace Utilities::Common
