// What a feature keeps on single board objects: a component of its own on the kinds that need it, with a list of what
// is saved of it.
//
//     class SuperWorker : public Component {
//         DESCRIBED(SuperWorker, Component)
//     public:
//         int superWorkerTime = 3600;
//         static const SaveFields<SuperWorker> fields;
//     };
//
//     DESCRIBE(SuperWorker)
//     SAVE_FIELDS(SuperWorker, Key(38, &R::superWorkerTime))
//     static const bool kept = ObjectParts::Keep<SuperWorker>(
//         [](const MatchObjectDefinition& kind) { return kind.IsSuperWorker(); });
//
// `object.Object().Get<SuperWorker>()` finds it from the object's creation on. Once its state is back, and before the
// object is initialised, its operation Restored() runs, if it has one.
//
// The keys stand among the object's own, and ObjectRecord.cpp lists whose they are. Keys that no part of an object
// reads stay with it and come back as they were.
#pragma once

#include "engine/scene/SceneObject.h"
#include "game/save/records/SaveFields.h"

class DrawnObject;
class MatchObjectDefinition;

class ObjectParts {
public:
    template <class Part>
    static bool Keep(bool (*which)(const MatchObjectDefinition& kind)) {
        return Join({.name = Part::className,
                     .which = which,
                     .keys = &Part::fields,
                     .find = [](const SceneObject& object) -> Component* { return object.Get<Part>(); },
                     .add = [](SceneObject& object) { object.Add<Part>(); },
                     .save = [](const Component& part) { return Part::fields.Export(static_cast<const Part&>(part)); },
                     .restore =
                         [](Component& component, const TvSyncObject& from) {
                             Part& part = static_cast<Part&>(component);
                             Part::fields.Import(part, from);
                             if constexpr (requires { part.Restored(); }) part.Restored();
                         }});
    }

    // ---- for the object ----
    static void AddTo(DrawnObject& object);
    static void Save(const DrawnObject& object, TvSyncObject& to);
    // Answers what no part has read.
    static TvSyncObject Restore(DrawnObject& object, const TvSyncObject& from);

private:
    struct Entry {
        const char* name;
        bool (*which)(const MatchObjectDefinition& kind);
        const SaveKeys* keys;
        Component* (*find)(const SceneObject& object);
        void (*add)(SceneObject& object);
        TvSyncObject (*save)(const Component& part);
        void (*restore)(Component& part, const TvSyncObject& from);
    };
    static bool Join(Entry part);
    static std::vector<Entry>& Entries();
    static const std::vector<const Entry*>& In(const SceneObject& object);
};
