/*
 * Finds the transform that an operation or condition is to work on, by place among children, by
 * component type, by variable, by item id or by bone name. GetTarget searches anew at each call,
 * so the answer follows changes in the scene. Only the selector by item id depends on something
 * earlier: it listens for drags from its start on and searches for the id it noted. An empty
 * result means that nothing was found, but some selectors throw on data that doesn't fit.
 */
#include "activity_framework/base/TargetSelector.h"
#include "activity_framework/base/VariablesContainer.h"
#include "activity_framework/drag_n_drop/DragNDropController.h"
#include "activity_framework/misc/ItemId.h"
#include "activity_framework/selectors/Rig.h"

namespace Olm_Core::Templates::Base::Selectors {

class ChildIndexTargetSelector : public TargetSelector {
    Ref<Transform> GetTarget() override {
        const Ref<Transform> parent = SelectTarget(_parent, nullptr);
        // The index counts from 0, and at() throws std::out_of_range when there is no such child.
        // A negative index becomes a huge size_t and ends the same way.
        return &(parent ? *parent : Place()).Object().Children().at(size_t(_index))->Place();
    }

    int32_t _index = 0;
    Ref<Transform> _parent;  // none: its own object

    BOOST_DESCRIBE_CLASS(ChildIndexTargetSelector, (TargetSelector), (), (), (_index, _parent))
};

class LastChildTargetSelector : public TargetSelector {
    Ref<Transform> GetTarget() override {
        const auto& children = _parent->Object().Children();
        // The check is needed because back() on an empty list is undefined. A parent without
        // children gives null.
        return children.empty() ? nullptr : &children.back()->Place();
    }

    Ref<Transform> _parent;

    BOOST_DESCRIBE_CLASS(LastChildTargetSelector, (TargetSelector), (), (), (_parent))
};

// The first object with a component like this one, which may be part of a template.
class TargetSelectorByComponent : public TargetSelector {
    Ref<Transform> GetTarget() override {
        if (!_component || !_parent) return {};
        // The component serves only as a sample of its type and is never the answer by itself. Its
        // actual class is taken, not the Component it is declared as.
        const Type& type = *_component->Kind().FindType();
        for (const auto& place : _parent->Object().FindAllBelow<Transform>())
            if (place->Object().Find(type)) return place;
        return {};
    }

    Ref<Component> _component;
    Ref<Transform> _parent;

    BOOST_DESCRIBE_CLASS(TargetSelectorByComponent, (TargetSelector), (), (), (_component, _parent))
};

class TargetSelectorFromVariable : public TargetSelector {
    Ref<Transform> GetTarget() override {
        const std::any value = LocalOrGlobal(_variablesContainer, _globalVariables)->GetVariableValue(_name);
        // No value gives an empty target, which callers can pass over, while a value of another
        // type throws. The cast needs exactly a Ref<Transform>: a variable with a number, or with
        // a Ref to some other component, ends in the error.
        if (!value.has_value()) return {};
        if (const auto* const target = std::any_cast<Ref<Transform>>(&value)) return *target;
        throw ArgumentError(fmt::format("The variable '{}' holds no transform", _name));
    }

    Variables::VariableName _name;
    Ref<Variables::VariablesContainer> _variablesContainer;
    OptionalService<Variables::VariablesContainer> _globalVariables;

    BOOST_DESCRIBE_CLASS(TargetSelectorFromVariable, (TargetSelector), (), (),
                         (_name, _variablesContainer, _globalVariables))
    friend void Mark(Marks<TargetSelectorFromVariable>& marks) {
        marks(&TargetSelectorFromVariable::_name).Formerly("_id");
    }
};

// The counterpart of what was dragged last: the first below a parent with the same item id.
class ByItemIdFromLastDraggedTargetSelector : public TargetSelector {
    void OnStart() override {
        Hear(_dragNDropController->DragStarted(), &ByItemIdFromLastDraggedTargetSelector::OnDragStarted);
    }

    void OnDragStarted(const Ref<DragNDrop::IDraggable>& item) {
        const auto component = item.As<Component>();
        const auto dragged = component ? component->Object().Find<Misc::ItemId>() : Ref<Misc::ItemId>();
        // A dragged thing without an item id leaves the earlier id in force. The id also outlasts
        // the end of the drag, so the target can still be asked for after the drop.
        if (dragged) _currentItemId = dragged->id;
    }

    Ref<Transform> GetTarget() override {
        const Ref<Transform> parent = SelectTarget(_targetParent, nullptr);
        // Inactive objects are searched too, so a counterpart that is still hidden can be found
        // and then shown. The dragged item isn't left out: if it lies below this parent, it may be
        // the match itself.
        for (const auto& item : parent->Object().FindAllBelow<Misc::ItemId>(Inactive::Included))
            if (item->id == _currentItemId) return &item->Place();
        return {};
    }

    Ref<Transform> _targetParent;
    int32_t _currentItemId = 0;
    Service<DragNDrop::DragNDropController> _dragNDropController;

    BOOST_DESCRIBE_CLASS(ByItemIdFromLastDraggedTargetSelector, (TargetSelector), (), (),
                         (_targetParent, _currentItemId, _dragNDropController))
};

// Goes by two steps: the inner selector yields a character, and the rig on that object yields the
// bone. Without a selector or a rig the result is null and nothing is logged here; an unknown bone
// name is logged by the rig.
class RigBoneTargetSelector : public TargetSelector {
    Ref<Transform> GetTarget() override {
        const auto rig = _rigSelector ? _rigSelector->GetTarget()->Object().Find<Rigs::Rig>() : nullptr;
        return rig ? rig->GetRigBone(_boneName) : nullptr;
    }

    Ref<TargetSelector> _rigSelector;
    std::string _boneName;

    BOOST_DESCRIBE_CLASS(RigBoneTargetSelector, (TargetSelector), (), (), (_rigSelector, _boneName))
};

PLATFORM_REGISTER(ChildIndexTargetSelector, LastChildTargetSelector, TargetSelectorByComponent,
                  TargetSelectorFromVariable, ByItemIdFromLastDraggedTargetSelector, RigBoneTargetSelector)

}  // namespace Olm_Core::Templates::Base::Selectors
